import type { StyleProp, ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { getNetworkInfo } from '../../app/requests/networkState';
import { translate } from '../../app/texts/TranslationService';
import { EmptyView } from './EmptyView';

type LoadFailureProps = { onRefresh: () => void; style?: StyleProp<ViewStyle> };

/** In place of what could not be loaded: says why, and offers another try. */
export function LoadFailure(props: LoadFailureProps) {
  const isOffline = useSelector(getNetworkInfo).isConnected === false;
  return (
    <EmptyView
      iconName={isOffline ? 'wifi-off' : undefined}
      title={translate(isOffline ? 'warningNoNetworkTitle' : 'apiErrorMessage')}
      {...props}
    />
  );
}
