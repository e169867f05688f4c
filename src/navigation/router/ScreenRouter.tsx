import { useNavigation } from '@react-navigation/native';

import type { Page } from '../../content/schemas';
import { NotAvailableYet } from '../NotAvailableYet';
import { ClosedPage } from './ClosedPage';
import { PAGE_SCREENS } from './pageScreens';
import { usePageAccess } from './usePageAccess';

type ScreenRouterProps = {
  page?: Page;
  /** Ask for the page's password and access here: nobody did before. */
  accessRestrictionVerification?: boolean;
  [prop: string]: unknown;
};

/** Shows a page with the screen of its kind. */
export function ScreenRouter(props: ScreenRouterProps) {
  const { page, accessRestrictionVerification = false, ...rest } = props;
  const access = usePageAccess(page, { isChecked: !accessRestrictionVerification });
  const navigation = useNavigation();
  if (access === 'closed') return <ClosedPage />;
  if (!page?.contentKind || access !== 'open') return null;
  const type = PAGE_SCREENS[page.contentKind];
  if (!type) return <NotAvailableYet title={page.params?.title ?? undefined} />;
  const Screen = type.screen;
  return <Screen key={page.name} navigation={navigation} {...rest} {...type.props(page)} />;
}
