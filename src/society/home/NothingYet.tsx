import { useState } from 'react';
import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../../app/requests/networkState';
import { translate } from '../../app/texts/TranslationService';
import { useTimeout } from '../../app/hooks/useTimeout';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { EmptyView } from '../../components/screen/EmptyView';

/** A quick answer comes before a spinner could. */
export const SPINNER_DELAY = 300;

/** A page of the society before its first answer has come. */
export function NothingYet({
  isLoading,
  onRefresh,
}: {
  isLoading: boolean;
  onRefresh: () => void;
}) {
  const { isConnected } = useSelector(getNetworkInfo);
  const [isSlow, setIsSlow] = useState(false);
  useTimeout(() => setIsSlow(true), SPINNER_DELAY);
  if (isLoading) return isSlow ? <ActivityIndicator /> : null;
  const title = isConnected ? 'warningNoServerSocietyTitle' : 'warningNoNetworkTitle';
  return (
    <EmptyView
      title={translate(title)}
      subtitle={isConnected ? undefined : translate('warningNoNetworkSubtitle')}
      iconName={isConnected ? 'cloud-off-outline' : 'wifi-off'}
      onRefresh={onRefresh}
      style={styles.page}
    />
  );
}

const styles = { page: { flex: 1, justifyContent: 'center' } } as const;
