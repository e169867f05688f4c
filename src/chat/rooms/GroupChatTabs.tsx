/*
 * Starts a room and shows its messages and participants in two tabs once the store holds it. The
 * start and the stored room are separate: the first reports failure and offers another try, the
 * second decides whether there is anything to show.
 */
import { useEffect, useEffectEvent } from 'react';
import { Keyboard } from 'react-native';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { TabPage, TabView } from '../../components/tabs/TabView';
import { leaveRooms } from '../loading/roomActions';
import { GroupChatMessages } from './GroupChatMessages';
import { GroupChatParticipants } from './GroupChatParticipants';
import { useRoomStart, useStoredRoom, type GivenRoom } from './useRoom';

type GroupChatTabsProps = {
  conversation: GivenRoom;
  /** Where the title stands already. */
  hideHeader?: boolean;
  /** In place of going back, when the user does not want to start the room. */
  onCancelStart?: () => void;
  shouldLeaveRoomOnUnmount?: boolean;
};

/** The room of a session, exhibitor or topic: what is said there, and who takes part. */
export function GroupChatTabs(props: GroupChatTabsProps) {
  const { conversation, hideHeader, onCancelStart, shouldLeaveRoomOnUnmount = false } = props;
  const dispatch = useAppDispatch();
  const room = useStoredRoom(conversation);
  const { hasFailed, tryAgain } = useRoomStart(conversation, onCancelStart);
  // Reads the room at the moment of leaving. A plain closure in the cleanup below would keep the
  // first render's room, which may still have been undefined.
  const leave = useEffectEvent(() => {
    if (room && shouldLeaveRoomOnUnmount) dispatch(leaveRooms([room]));
  });
  // The empty list makes the cleanup run on unmount only, so changing tabs or rendering again does
  // not leave the room.
  useEffect(() => () => leave(), []);

  // A failure fills the whole view only while no room is held. With a room the tabs stay, and the
  // participants' tab gets the failure and the retry.
  if (!room && hasFailed) return <NotLoaded onRefresh={tryAgain} />;
  if (!room) return <ActivityIndicator />;
  return (
    <TabView fixedTabBar lazyPreloadDistance={1} onChangeTab={Keyboard.dismiss}>
      <TabPage tabLabel={translate('groupChatConversationTitle')}>
        <GroupChatMessages conversation={room} hideHeader={hideHeader} />
      </TabPage>
      <TabPage tabLabel={translate('groupChatParticipantsTitle')}>
        <GroupChatParticipants conversation={room} hasFailed={hasFailed} onReload={tryAgain} />
      </TabPage>
    </TabView>
  );
}
