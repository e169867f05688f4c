import { useNavigation } from '@react-navigation/native';

import { Container } from '../../components/screen/Container';
import { EmptyPage } from '../../components/screen/EmptyPage';
import { Palette } from '../../components/theme/palette';
import type { Page } from '../../content/schemas';
import { pageScreen } from '../features';
import { ClosedPage } from './ClosedPage';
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
  const { access, askAgain } = usePageAccess(page, {
    isChecked: !accessRestrictionVerification,
  });
  const navigation = useNavigation();
  if (access === 'asking' || access === 'closed') {
    return <ClosedPage access={access} askAgain={askAgain} />;
  }
  if (!page || access !== 'open') return null;
  const type = pageScreen(page.contentKind ?? '');
  if (!type) return <WithoutScreen page={page} />;
  const Screen = type.screen;
  const forScreen = { navigation, renderPage, ...rest, ...type.props(page) };
  return <Screen key={page.name} {...forScreen} />;
}

/** For pages that hold other ones. */
const renderPage = (page: Page) => <ScreenRouter page={page} accessRestrictionVerification />;

/** Organisers can configure kinds that only newer apps know. */
const WithoutScreen = ({ page }: { page: Page }) => (
  <Container backgroundColor={Palette.WHITE}>
    <EmptyPage title={page.params?.title || undefined} />
  </Container>
);
