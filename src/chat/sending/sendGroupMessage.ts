/*
 * Sends a text into the room of a content object or topic, and enters that room first when the
 * user isn't a member. The message is written to the state, the room entered, and the text handed
 * to the connection, while `sendOutgoing` keeps the progress. After a success the outgoing copy is
 * taken out, as the room's echo or a reload of the history takes its place. Analytics and the
 * achievement aren't waited for, and a failing notification doesn't change the answer. Retries
 * come in at `deliverGroupMessage`.
 */
import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import type { AppThunk } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementIn } from '../../gamification/gamificationActions';
import { notificationsApi } from '../../news/centre/notificationsApi';
import { MESSAGE_TYPE } from '../messageTypes';
import { findOutgoing, handOver, sendOutgoing, tryTo, writeMessage } from './outgoingActions';
import { loadGroupChatMessages } from '../loading/historyActions';
import { joinRooms } from '../loading/roomActions';
import { startGroupConversation } from './startRoom';
import {
  messageProgressed,
  messageTakenOut,
  updateConversation,
  type ChatId,
  type OutgoingMessage,
} from '../talkState';

/** Without `id` and `jid` it has yet to be started. */
type Room = { id?: ChatId; jid?: string; roomId: string; title?: string | null };

/** The first message makes the user a member, and the room when there is none. */
const enterRoom =
  ({ id: messageId, conversation, event }: OutgoingMessage): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { id = '', roomId = '', title } = conversation;
    const userId = getLoggedUserId(getState())!;
    // Reads the state at each call, so the second one, after the room has been started, sees
    // members who came in meanwhile.
    const membersOf = (room: ChatId) =>
      getState().talk.groupConversations[room]?.participants ?? [];
    if (membersOf(id).includes(userId)) return;
    const room = await dispatch(startGroupConversation({ roomId, title }, event));
    dispatch(joinRooms([room]));
    // Entering the user as a member lets the next message return early above instead of starting
    // the room again.
    dispatch(updateConversation({ ...room, participants: [...membersOf(room.id), userId] }));
    const started = { ...conversation, id: room.id, jid: room.jid };
    // `handOver` takes the jid from the message in the state, not from its argument, so it has to
    // be stored before that runs.
    dispatch(messageProgressed({ id: messageId, conversation: started }));
  };

/** The room sends each message back to its sender, too: as such it comes into the conversation. */
const sendToRoom =
  (message: OutgoingMessage): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(enterRoom(message));
    await dispatch(handOver(message));
  };

/** That copy has been lost. */
const readBack = ({ conversation: { id, jid } }: OutgoingMessage) =>
  loadGroupChatMessages({ conversation: { id: id!, jid: jid! }, resetOnSuccess: false });

/** As `deliverPrivateMessage`. */
export const deliverGroupMessage =
  (message: OutgoingMessage, isThere = false): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { id: messageId, text, event } = message;
    // Either way goes through `sendOutgoing`, which marks the message and ends the claim taken
    // when it was written or resent.
    const send = () => dispatch(isThere ? readBack(message) : sendToRoom(message));
    // On false the message stays as failed, and nothing is counted or notified until a later try
    // succeeds.
    if (!(await dispatch(sendOutgoing(message, send)))) return false;
    // The room may have been started only now.
    const { conversation = message.conversation } = findOutgoing(getState(), messageId) ?? {};
    const { id, roomId, title } = conversation;
    // Comes after the lookup above, since `findOutgoing` wouldn't find the message any more.
    dispatch(messageTakenOut(message));
    // Without an event id the sample carries the object's name alone.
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
    // Writing is synchronous, so the text stands in the conversation before any request starts.
    return dispatch(deliverGroupMessage(dispatch(writeMessage(written))));
  };
