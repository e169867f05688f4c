import { SlowSpinner } from '../../components/icons/SlowSpinner';
import { NotLoaded } from '../../components/screen/NotLoaded';

/** A page of the society before its first answer has come. */
export function NothingYet({
  isLoading,
  onRefresh,
}: {
  isLoading: boolean;
  onRefresh: () => void;
}) {
  if (isLoading) return <SlowSpinner />;
  return <NotLoaded onRefresh={onRefresh} style={styles.page} />;
}

const styles = { page: { flex: 1, justifyContent: 'center' } } as const;
