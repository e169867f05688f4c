import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import type { AppThunk } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementIn } from '../../gamification/gamificationActions';
import { notificationsApi } from '../../news/centre/notificationsApi';
import { TalkManager } from '../connection/TalkManager';
import { MESSAGE_TYPE } from '../messageTypes';
import { sendOutgoing, tryTo, writeMessage } from './outgoingActions';
import { joinRooms } from '../loading/roomActions';
import { startGroupConversation } from './startRoom';
import {
  messageTakenOut,
  updateConversation,
  type ChatId,
  type OutgoingMessage,
} from '../talkState';

type Room = { id: ChatId; jid: string; roomId: string; title?: string | null };

/** The first message makes the user a member. */
const enterRoom =
  ({ conversation, event }: OutgoingMessage): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { id, roomId = '', title } = conversation;
    const userId = getLoggedUserId(getState())!;
    const members = getState().talk.groupConversations[id]?.participants ?? [];
    if (members.includes(userId)) return;
    const room = await dispatch(startGroupConversation({ roomId, title }, event));
    dispatch(joinRooms([room]));
    dispatch(updateConversation({ ...room, participants: [...members, userId] }));
  };

/** The room sends each message back to its sender, too: as such it comes into the conversation. */
export const deliverGroupMessage =
  (message: OutgoingMessage): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const { conversation, text, event } = message;
    const { id, jid, roomId, title } = conversation;
    const isSent = await dispatch(
      sendOutgoing(message, async () => {
        await dispatch(enterRoom(message));
        await TalkManager.sendMessage({ to: jid, message: text, isPrivateMessage: false });
      }),
    );
    if (!isSent) return false;
    dispatch(messageTakenOut(message));
    const place = event?.id ? { eventId: event.id, eventName: event.name } : {};
    const names = { objectName: title ?? '', ...place };
    void AnalyticsService.addSample('chat', `${id}_${Date.now()}`, { value: text }, names);
    void dispatch(trackAchievementIn(event, GAMIFICATION.types.CHAT));
    const params = { isPrivateMessage: false, conversationId: id, roomId, roomName: title };
    const note = { subtitle: text, type: MESSAGE_TYPE.CHAT, params };
    await tryTo(notificationsApi.createOrUpdateNotification(note));
    return true;
  };

/** Writes into a room. It never fails, as `sendPrivateMessage`. */
export const sendGroupMessage =
  ({
    conversation,
    message,
  }: {
    conversation: Room;
    message: string;
  }): AppThunk<Promise<boolean>> =>
  (dispatch) => {
    const written = {
      conversation,
      text: message,
      messageType: MESSAGE_TYPE.CHAT,
      isPrivate: false,
    };
    return dispatch(deliverGroupMessage(dispatch(writeMessage(written))));
  };
