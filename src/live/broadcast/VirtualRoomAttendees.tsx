/*
 * Chooses between a failure notice, an empty notice and the list, from what `useAttendees`
 * reports. Rows that were once loaded take precedence: a later failure leaves them on screen and
 * is only retried.
 */
import { StyleSheet } from 'react-native';

import { useRetry } from '../../app/hooks/useRetry';
import { translate } from '../../app/texts/TranslationService';
import { useMemberId } from '../../components/forMembers';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { PravikUserList } from '../../components/lists/PravikUserList';
import { EmptyView } from '../../components/screen/EmptyView';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { spacing } from '../../components/theme/layout';
import { openProfileFromRoom } from '../../people/profile/openProfileFromRoom';
import { useAttendees } from './useAttendees';

/** Who watches, too. */
export function VirtualRoomAttendees({ itemId }: { itemId: string }) {
  const { attendees, isKnown, isLoading, hasFailed, loadMore, reload } = useAttendees(itemId);
  const ownId = useMemberId();
  // A retry is wanted only after the failed load has ended, so that it does not run beside one
  // still under way.
  useRetry(hasFailed && !isLoading, reload);
  if (attendees.length === 0 && hasFailed)
    return <NotLoaded showImage={false} onRefresh={reload} />;
  // The platform takes a while to see who is there.
  if (attendees.length === 0 && isKnown && !isLoading)
    return (
      <EmptyView
        title={translate('groupChatNoParticipants')}
        showImage={false}
        showTapToRefresh={false}
      />
    );
  // The very first load ends up here, too: nobody is listed and the count is not known yet, so the
  // footer's spinner is all there is to see.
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
