import { createElement } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';

import { VIRTUAL_CONTEXT } from '../../app/constants';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { getLoggedUserId } from '../../auth/authState';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { later } from '../../components/later';
import { PravikUserList } from '../../components/lists/PravikUserList';
import type { BackendUser } from '../../components/people/UserListItem';
import { EmptyView } from '../../components/screen/EmptyView';
import { spacing } from '../../components/theme/layout';
import { useAttendees } from './useAttendees';

const UserDetails = later(
  async () => (await import('../../people/profile/UserDetails')).UserDetails,
);

const context = VIRTUAL_CONTEXT.ROOM;

/** Above the room, which goes on. */
function open({ id }: BackendUser, ownId: number | undefined) {
  if (id === ownId) {
    NavigationService.navigate({
      stackName: 'ProfileStack',
      screenName: 'Profile',
      params: { context, inModalStack: false },
    });
    return;
  }
  NavigationService.navigate({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    params: {
      title: translate('profileTitle'),
      children: createElement(UserDetails, { id }),
      context,
    },
  });
}

/** Who watches, too. */
export function VirtualRoomAttendees({ itemId }: { itemId: string }) {
  const { attendees, isLoading, hasFailed, loadMore, reload } = useAttendees(itemId);
  const ownId = useSelector(getLoggedUserId);
  if (attendees.length === 0 && hasFailed) {
    const title = translate('warningNoNetworkTitle');
    return <EmptyView showImage={false} title={title} onRefresh={reload} />;
  }
  return (
    <PravikUserList
      items={attendees}
      onUserPress={(user) => open(user, ownId)}
      onEndReached={loadMore}
      onEndReachedThreshold={0.3}
      ListFooterComponent={isLoading && <ActivityIndicator style={styles.loading} />}
    />
  );
}

const styles = StyleSheet.create({ loading: { padding: spacing.l } });
