/*
 * Sends a text or an appointment notice to another member and does what follows from it. The
 * message is shown as outgoing and handed to the connection; then come the roster entry for a new
 * contact, the push, the reading back from the archive and the chat record. Failures in the
 * roster, push, archive and notification steps are caught, so the answer tells whether the server
 * has the message and not how the rest went. Retries come in at `deliverPrivateMessage`, which
 * skips the sending when the archive has the message already.
 */
import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { CONFIGURATOR_URL } from '../../app/build/properties';
import { ErrorService } from '../../app/ErrorService';
import { isSameId } from '../../app/isSameId';
import { getCurrentEvent } from '../../app/selectors';
import type { AppState, AppThunk } from '../../app/store';
import { getUserDisplayName } from '../../app/texts/texts';
import { getCurrentUser } from '../../auth/authState';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementIn } from '../../gamification/gamificationActions';
import { notificationsApi } from '../../news/centre/notificationsApi';
import { getViewedUser } from '../../people/usersState';
import { getNoticeText, readNotice, type AppointmentNoticeData } from '../appointmentNotice';
import { TalkManager } from '../connection/TalkManager';
import { addNewMessage } from '../loading/conversationActions';
import { loadPrivateChatMessages, toPrivateMessage } from '../loading/historyActions';
import { MESSAGE_TYPE } from '../messageTypes';
import { handOver, sendOutgoing, tryTo, writeMessage } from './outgoingActions';
import { readArchivedStanza, talkApi, type ChatPush } from '../talkApi';
import {
  getParticipantStatus,
  messageTakenOut,
  stanzaIdOf,
  type ChatId,
  type OutgoingMessage,
} from '../talkState';

/**
 * Unlike a room that has yet to be started, the other member has an id and a jid from the
 * beginning.
 */
type PrivateOutgoing = OutgoingMessage & { conversation: { id: ChatId; jid: string } };
type Sender = ReturnType<typeof getCurrentUser>;

export const getAppointmentText = (sender: Sender, data: AppointmentNoticeData): string =>
  `${getUserDisplayName(sender)} ${getNoticeText(data)}`;

const getAppointmentData = ({ chat }: Sender, data: AppointmentNoticeData) =>
  ({
    objectId: data.id,
    pravikId: data.pravikId,
    creator: data.creator,
    from: chat.jid,
  }) as ChatPush['data'];

/**
 * A notice travels as JSON, so its push gets a readable sentence instead; any other text is pushed
 * as it stands, without an event.
 */
function pushOf(state: AppState, { conversation, text, event }: OutgoingMessage): ChatPush {
  const notice = readNotice(text);
  const common = { configuratorUrl: CONFIGURATOR_URL, to: String(conversation.id) };
  if (!notice) return { ...common, event: null, message: text, type: MESSAGE_TYPE.CHAT };
  const user = getCurrentUser(state);
  return {
    ...common,
    event: notice.data.event ?? (event ?? getCurrentEvent(state)).id,
    message: getAppointmentText(user, notice.data),
    data: getAppointmentData(user, notice.data),
    type: MESSAGE_TYPE.APPOINTMENT,
  };
}

async function befriend(jid: string) {
  try {
    // When this fails the subscription is skipped and the user sees an alert, but the message
    // still counts as sent.
    await TalkManager.addToRoster(jid);
    TalkManager.subscribe(jid);
  } catch (error) {
    ErrorService.showErrorAlert({ error, context: 'error starting new conversation' });
  }
}

/** The server sends no copy: the archive tells under which id and time it keeps the message. */
const readBack =
  (sent: PrivateOutgoing): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const userId = getCurrentUser(getState()).id!;
    const { id, jid } = sent.conversation;
    // One row will do when nobody has written since: the newest is then the message just sent.
    const [row] = await talkApi.getPrivateChatMessages({ userId, from: jid, limit: 1 });
    // Somebody has written since: the whole page tells what belongs between.
    if (!row || readArchivedStanza(row).stanzaId !== stanzaIdOf(sent)) {
      // An empty archive leads here, too.
      return dispatch(loadPrivateChatMessages({ from: jid }));
    }
    // The matching stanza id has shown the row to be the user's own, hence the participant.
    const message = { ...toPrivateMessage(row), participant: userId };
    // The archived message goes in before the outgoing one comes out, so the text is at no moment
    // missing from the state.
    dispatch(addNewMessage({ data: { conversation: { id, jid }, message } }));
    dispatch(messageTakenOut(sent));
  };

/** Counts only for what the user has written. */
const recordChat =
  ({ conversation, text, event }: OutgoingMessage): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { CHAT, CHAT_CONTACT } = GAMIFICATION.types;
    const { id, friendship } = getViewedUser(getState());
    void AnalyticsService.addSample('chat', `${conversation.id}_${Date.now()}`, { value: text });
    void dispatch(trackAchievementIn(event, CHAT));
    // The user viewed last may be somebody else, and then the friendship says nothing about the
    // receiver.
    const isContact = isSameId(id, conversation.id) && friendship.status === 1;
    if (isContact) void dispatch(trackAchievementIn(event, CHAT_CONTACT));
    const note = {
      userId: Number(conversation.id),
      subtitle: text,
      type: MESSAGE_TYPE.CHAT,
      params: { isPrivateMessage: true },
    };
    await tryTo(notificationsApi.createOrUpdateNotification(note));
  };

/**
 * Sends what stands in the conversation, and does what belongs to it; only this when it `isThere`
 * already. Answers whether the server has it.
 */
export const deliverPrivateMessage =
  (outgoing: OutgoingMessage, isThere = false): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const message = outgoing as PrivateOutgoing;
    const { id, jid } = message.conversation;
    // Read before anything is sent: a conversation that enters the state meanwhile would make a
    // new contact look like an old one.
    const isNew = !getState().talk.privateConversations[id]?.jid;
    // With `isThere` this does nothing, yet `sendOutgoing` has to run to mark the message as sent
    // and to end its claim.
    const send = async () => {
      if (!isThere) await dispatch(handOver(message));
    };
    if (!(await dispatch(sendOutgoing(message, send)))) return false;
    if (isNew) await befriend(jid);
    // For a new contact the status isn't asked, as the subscription to it has only just gone out.
    if (isNew || !getParticipantStatus(getState(), id)) {
      await tryTo(talkApi.sendPushNotificationMessage({ data: pushOf(getState(), message) }));
    }
    // When this fails the message stays outgoing but marked as sent, so `isStranded` keeps it from
    // being sent twice.
    await tryTo(dispatch(readBack(message)));
    if (message.messageType === MESSAGE_TYPE.CHAT) await dispatch(recordChat(message));
    return true;
  };

type PrivateMessage = {
  conversation: { id: ChatId; jid: string; title?: string };
  /** A meeting's notice goes as its JSON text. */
  message: string | { type: 'appointment'; data: object };
  /**
   * Not derived from `message`: a notice has to come with its own type, or it would be recorded as
   * chat.
   */
  messageType?: OutgoingMessage['messageType'];
};

/**
 * Writes to another member. It never fails: what could not be sent stays in the conversation, where
 * the user can try again.
 */
export const sendPrivateMessage =
  ({ conversation, message, messageType = 'chat' }: PrivateMessage): AppThunk<Promise<boolean>> =>
  (dispatch) => {
    // `readNotice` recognises a notice by this text when the push is made.
    const text = typeof message === 'string' ? message : JSON.stringify(message);
    const written = dispatch(writeMessage({ conversation, text, messageType, isPrivate: true }));
    return dispatch(deliverPrivateMessage(written));
  };
