import { useEffect, useEffectEvent } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { leaveRooms } from '../../chat/loading/roomActions';
import { GroupChatMessages } from '../../chat/rooms/GroupChatMessages';
import { useStoredRoom, type GivenRoom } from '../../chat/rooms/useRoom';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { ChatToCome } from './ChatToCome';

type ChatProps = {
  itemId: string;
  title?: string | null;
  /** Started at once when the session has no chat room yet; without it the first message does so. */
  fallbackConversation?: GivenRoom;
  hideHeader?: boolean;
};

/** What is said about a session, beside its broadcast or recording. */
export function Chat({ itemId, title, fallbackConversation, hideHeader }: ChatProps) {
  const dispatch = useAppDispatch();
  const room = useStoredRoom({ ...fallbackConversation, roomId: itemId });
  const leave = useEffectEvent(() => {
    if (room) dispatch(leaveRooms([room]));
  });
  useEffect(() => () => leave(), []);

  const track = (id: number | string) =>
    void dispatch(trackAchievementUser(GAMIFICATION.types.CHAT_VIRTUAL_SESSION, id));
  if (!room) {
    const startsNow = !!fallbackConversation;
    return <ChatToCome {...{ itemId, title, startsNow }} onMessageSent={track} />;
  }
  return (
    <GroupChatMessages
      conversation={{ ...room, title: title ?? room.title }}
      hideHeader={hideHeader}
      onMessageSent={() => track(room.id)}
    />
  );
}
