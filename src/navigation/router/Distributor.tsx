/*
 * Decides what a route displays. A tab with an address and no page name goes to AddressPage, and
 * every other route to ConfiguredPage. That one looks the page up, has usePageAccess settle
 * password and access for it, and passes it to ScreenRouter, which by default does not ask a
 * second time.
 */
import { useRoute, type ParamListBase, type RouteProp } from '@react-navigation/native';

import { translate } from '../../app/texts/TranslationService';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { EmptyView } from '../../components/screen/EmptyView';
import { AddressPage } from './AddressPage';
import { ClosedPage } from './ClosedPage';
import { ScreenRouter } from './ScreenRouter';
import { usePage, useTab, type DistributorParams } from './usePage';
import { usePageAccess } from './usePageAccess';

/** Every configured page, and whatever else a tab of the event may show. */
export function Distributor() {
  const route = useRoute<RouteProp<ParamListBase>>();
  const tab = useTab(route);
  // A page name wins when a tab has both. Routes not called "tab" plus one digit find no tab and
  // land here too.
  if (!tab?.url || tab.screenName) return <ConfiguredPage route={route} />;
  return <AddressPage url={tab.url} title={tab.iconLabel.replace(/\s+/g, ' ')} />;
}

/** Below its header, once the user may see it. */
function ConfiguredPage({ route }: { route: RouteProp<ParamListBase> }) {
  const params: DistributorParams = route.params ?? {};
  const { skipRestrictions: hasPassword, otherProps, hasAccountButton } = params;
  const found = usePage(route);
  const { access, askAgain } = usePageAccess(found?.page, { hasPassword, showLoginAlert: true });
  const isTabRoot = !params.screenName && !params.screenId;
  useNavigationScreenOptions(
    {
      title: found?.title,
      hasAccountButton: isTabRoot || hasAccountButton,
      useDefaultHeaderLeft: !isTabRoot,
    },
    found?.title,
  );
  // null is a finished search without a page, undefined one without an answer yet, so only the
  // strict comparison keeps this message away while the search still runs.
  if (found === null)
    return <EmptyView title={translate('screenErrorMessage')} showTapToRefresh={false} />;
  if (!found || access === 'checking') return null;
  if (access === 'asking' || access === 'closed') {
    return <ClosedPage access={access} askAgain={askAgain} />;
  }
  return <ScreenRouter page={found.page} {...otherProps} />;
}
