import { useSelector } from 'react-redux';

import type { AppState } from '../../app/store';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { ImageAssets } from '../../components/images/ImageAssets';
import { PravikUserList } from '../../components/lists/PravikUserList';
import type { BackendUser } from '../../components/people/UserListItem';
import { EmptyView } from '../../components/screen/EmptyView';
import { openMember } from '../../links/openMember';
import {
  getGroupChatParticipants,
  getIsLoadingGroupChatParticipants,
} from '../participantSelectors';
import type { OpenRoom } from './useRoom';

const open = ({ id }: BackendUser) => openMember(id);

/** Who takes part in a room; opening the room has loaded them. */
export function GroupChatParticipants({ conversation }: { conversation: Pick<OpenRoom, 'id'> }) {
  const { id } = conversation;
  const participants = useSelector((state: AppState) => getGroupChatParticipants(state, id));
  const isLoading = useSelector((state: AppState) => getIsLoadingGroupChatParticipants(state, id));

  if (participants.length > 0) return <PravikUserList items={participants} onUserPress={open} />;
  if (isLoading) return <ActivityIndicator />;
  return (
    <EmptyView
      title="No Participants"
      imageSource={ImageAssets.chatEmptyState}
      resizeMode="contain"
      showTapToRefresh={false}
    />
  );
}
