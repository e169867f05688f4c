import { StyleSheet } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { useMemberId } from '../../components/forMembers';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { PravikUserList } from '../../components/lists/PravikUserList';
import { EmptyView } from '../../components/screen/EmptyView';
import { spacing } from '../../components/theme/layout';
import { openProfileFromRoom } from '../../people/profile/openProfileFromRoom';
import { useAttendees } from './useAttendees';

/** Who watches, too. */
export function VirtualRoomAttendees({ itemId }: { itemId: string }) {
  const { attendees, isLoading, hasFailed, loadMore, reload } = useAttendees(itemId);
  const ownId = useMemberId();
  if (attendees.length === 0 && hasFailed) {
    const title = translate('warningNoNetworkTitle');
    return <EmptyView showImage={false} title={title} onRefresh={reload} />;
  }
  return (
    <PravikUserList
      items={attendees}
      onUserPress={(user) => openProfileFromRoom(user.id, ownId)}
      onEndReached={loadMore}
      onEndReachedThreshold={0.3}
      ListFooterComponent={isLoading && <ActivityIndicator style={styles.loading} />}
    />
  );
}

const styles = StyleSheet.create({ loading: { padding: spacing.l } });
