import { useRoute, type ParamListBase, type RouteProp } from '@react-navigation/native';

import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { ClosedPage } from './ClosedPage';
import { ScreenRouter } from './ScreenRouter';
import { usePage, type DistributorParams } from './usePage';
import { usePageAccess } from './usePageAccess';

/** The screen of every configured page: below its header, once the user may see it. */
export function Distributor() {
  const route = useRoute<RouteProp<ParamListBase>>();
  const params: DistributorParams = route.params ?? {};
  const { skipRestrictions: isChecked, otherProps, hasAccountButton } = params;
  const found = usePage(route);
  const { access, askAgain } = usePageAccess(found?.page, { isChecked, showLoginAlert: true });
  const isTabRoot = !params.screenName && !params.screenId;
  useNavigationScreenOptions(
    {
      title: found?.title,
      hasAccountButton: isTabRoot || hasAccountButton,
      useDefaultHeaderLeft: !isTabRoot,
    },
    found?.title,
  );
  if (!found || access === 'checking') return null;
  if (access === 'asking') return <ClosedPage askAgain={askAgain} />;
  if (access === 'closed') return <ClosedPage />;
  return <ScreenRouter page={found.page} {...otherProps} />;
}
