import { bareJid, readUserId } from '../../app/chatAddresses';
import { featureCalls } from '../../app/featureCalls';
import { isSameId } from '../../app/isSameId';
import { NavigationService } from '../../app/NavigationService';
import { getCurrentEvent } from '../../app/selectors';
import type { AppThunk } from '../../app/store';
import { readNotice } from '../appointmentNotice';
import { getPrivateConversationIds } from '../conversationSelectors';
import { catchUp } from '../loading/catchUp';
import { syncSeen } from '../loading/seenMessages';
import { addNewMessage, enrichBuddies } from '../loading/conversationActions';
import { countFromArchive, countMissed } from '../loading/unreadMessages';
import { resendStranded } from '../sending/resendMessage';
import { updateParticipantBlocked, type ChatId } from '../talkState';
import type { IncomingChatMessage } from './parseStanza';
import { TalkManager } from './TalkManager';

type ShownConversation = { id?: ChatId; roomId?: string };

/** A room may have the number of a user, and may have been opened by its object's id only. */
function isShown(name: 'PrivateChat' | 'GroupChat', id: number, roomId?: string): boolean {
  const route = NavigationService.getCurrentRoute();
  if (route?.name !== name) return false;
  const { conversation } = route.params as { conversation?: ShownConversation };
  return isSameId(conversation?.id, id) || (!!roomId && conversation?.roomId === roomId);
}

/** What the archive tells as the last message may be a newer one, which a dead connection has lost. */
const enrichNew =
  (id: number, jid: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (await dispatch(enrichBuddies([jid]))) await dispatch(countFromArchive(id));
  };

/** A meeting that was moved or called off must not ring as it was. Others follow with their event. */
const followMeeting =
  (text: string): AppThunk =>
  (_, getState) => {
    const event = getCurrentEvent(getState());
    const about = readNotice(text)?.data.event;
    if (about && about === event.id) void featureCalls.syncEverything({ event, silentMode: true });
  };

/** Answers whether the message has come unseen. */
export const receivePrivateMessage =
  (data: IncomingChatMessage): AppThunk<boolean> =>
  (dispatch, getState) => {
    const { id, jid } = data.conversation;
    const isNew = !getPrivateConversationIds(getState()).includes(String(id));
    const isSeen = isShown('PrivateChat', id);
    dispatch(followMeeting(data.message.txt));
    dispatch(addNewMessage({ isPrivateMessage: true, data, incrementUnreadCount: !isSeen }));
    if (isNew) {
      void dispatch(enrichNew(id, jid));
      void TalkManager.addToRoster(jid).then(
        () => TalkManager.subscribe(jid),
        () => undefined,
      );
    }
    return !isSeen;
  };

export const receiveRoomMessage =
  (data: IncomingChatMessage): AppThunk =>
  (dispatch, getState) => {
    const { id } = data.conversation;
    const isSeen = isShown('GroupChat', id, getState().talk.groupConversations[id]?.roomId);
    dispatch(addNewMessage({ isPrivateMessage: false, data, incrementUnreadCount: !isSeen }));
  };

/** Who isn't in the list any more has been let in again, perhaps on another device. */
export const receiveBlockList =
  (jids: string[]): AppThunk =>
  (dispatch, getState) => {
    const ids = jids.flatMap((jid) => readUserId(jid) ?? []);
    const free = Object.keys(getState().talk.blockedParticipants).filter(
      (id) => !ids.includes(Number(id)),
    );
    dispatch(updateParticipantBlocked({ blockedParticipantIds: ids, blocked: true }));
    dispatch(updateParticipantBlocked({ blockedParticipantIds: free, blocked: false }));
  };

/** What the archive knows of conversations with these people, and how much of it is unread. */
const lookUp =
  (jids: string[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { talk } = getState();
    if (await dispatch(enrichBuddies(jids))) await dispatch(countMissed(talk));
  };

/** The roster comes with each login, and with it the time for all that a lost connection missed. */
export const receiveRoster =
  (jids: string[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    void dispatch(resendStranded());
    catchUp();
    // With this answer all has come that the server has kept for the user.
    await TalkManager.getBlockList().catch(() => undefined);
    await dispatch(syncSeen()).catch(() => undefined);
    await dispatch(lookUp(jids));
  };

/** Who asks to see the user has written, too: perhaps when the connection was dead. */
export const receiveSubscription =
  (jid: string): AppThunk =>
  (dispatch, getState) => {
    const isKnown = getPrivateConversationIds(getState()).includes(String(readUserId(jid)));
    if (!isKnown) void dispatch(lookUp([bareJid(jid)]));
  };
