import { useState } from 'react';

import { useTimeout } from '../../app/hooks/useTimeout';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { NotLoaded } from '../../components/screen/NotLoaded';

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
  const [isSlow, setIsSlow] = useState(false);
  useTimeout(() => setIsSlow(true), SPINNER_DELAY);
  if (isLoading) return isSlow ? <ActivityIndicator /> : null;
  return <NotLoaded onRefresh={onRefresh} style={styles.page} />;
}

const styles = { page: { flex: 1, justifyContent: 'center' } } as const;
