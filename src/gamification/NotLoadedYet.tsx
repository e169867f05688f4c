import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../app/requests/networkState';
import { translate } from '../app/texts/TranslationService';
import { ActivityIndicator } from '../components/icons/ActivityIndicator';
import { EmptyView } from '../components/screen/EmptyView';

/** Until a failed load is tried again. */
export const RETRY = 5000;

/** In place of a list that goes on trying to load. */
export function NotLoadedYet() {
  if (useSelector(getNetworkInfo).isConnected !== false) return <ActivityIndicator />;
  const title = translate('warningNoNetworkTitle');
  return <EmptyView iconName="wifi-off" title={title} showTapToRefresh={false} />;
}
