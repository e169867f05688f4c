import type { StyleProp, ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../../app/requests/networkState';
import { translate } from '../../app/texts/TranslationService';
import { EmptyView } from './EmptyView';

type NotLoadedProps = {
  onRefresh: () => void;
  /** False below rows that are there. */
  showImage?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** In place of what could not be loaded: without a network, or because a server fails. */
export function NotLoaded(props: NotLoadedProps) {
  const isConnected = useSelector(getNetworkInfo).isConnected !== false;
  return (
    <EmptyView
      iconName={isConnected ? 'cloud-off-outline' : 'wifi-off'}
      title={translate(isConnected ? 'warningNoServerSocietyTitle' : 'warningNoNetworkTitle')}
      subtitle={isConnected ? undefined : translate('warningNoNetworkSubtitle')}
      {...props}
    />
  );
}
