/*
 * Chooses between four views of a room's members: the list, a failed load, a spinner and an empty
 * state. It loads nothing itself; the parent passes in the failure and the way to try again, and
 * the members come from the store.
 */
import { useSelector } from 'react-redux';

import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { ImageAssets } from '../../components/images/ImageAssets';
import { PravikUserList } from '../../components/lists/PravikUserList';
import type { BackendUser } from '../../components/people/UserListItem';
import { EmptyView } from '../../components/screen/EmptyView';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { openMember } from '../../links/openMember';
import { areParticipantsKnown, getGroupChatParticipants } from '../participantSelectors';
import type { OpenRoom } from './useRoom';

/**
 * Needs nothing from the component, so it stands outside and stays the same function for the list
 * on each render.
 */
const open = ({ id }: BackendUser) => openMember(id);

type GroupChatParticipantsProps = {
  conversation: Pick<OpenRoom, 'id'>;
  /** Opening the room loads them, and tries again by itself. */
  hasFailed?: boolean;
  onReload?: () => void;
};

/** Who takes part in a room. */
export function GroupChatParticipants(props: GroupChatParticipantsProps) {
  const { conversation, hasFailed = false, onReload = () => undefined } = props;
  const { id } = conversation;
  const participants = useSelector((state: AppState) => getGroupChatParticipants(state, id));
  const isKnown = useSelector((state: AppState) => areParticipantsKnown(state, id));

  // The order of these checks matters. Members already held are shown even if a later load failed,
  // and a failure comes before the spinner, which would otherwise turn for as long as nobody is
  // known.
  if (participants.length > 0) return <PravikUserList items={participants} onUserPress={open} />;
  if (hasFailed) return <NotLoaded onRefresh={onReload} />;
  // An empty list alone does not tell "not loaded yet" from "nobody there"; only the second may
  // show the empty view.
  if (!isKnown) return <ActivityIndicator />;
  return (
    <EmptyView
      title={translate('groupChatNoParticipants')}
      imageSource={ImageAssets.chatEmptyState}
      resizeMode="contain"
      showTapToRefresh={false}
    />
  );
}
