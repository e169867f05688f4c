import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../../app/requests/networkState';
import { translate } from '../../app/texts/TranslationService';
import { EmptyView } from './EmptyView';

/** In place of what could not be loaded: without a network, or because a server fails. */
export function NotLoaded({ onRefresh }: { onRefresh: () => void }) {
  const isConnected = useSelector(getNetworkInfo).isConnected !== false;
  return (
    <EmptyView
      iconName={isConnected ? 'cloud-off-outline' : 'wifi-off'}
      title={translate(isConnected ? 'warningNoServerSocietyTitle' : 'warningNoNetworkTitle')}
      subtitle={isConnected ? undefined : translate('warningNoNetworkSubtitle')}
      onRefresh={onRefresh}
    />
  );
}
