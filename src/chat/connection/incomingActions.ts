import { NavigationService } from '../../app/NavigationService';
import type { AppThunk } from '../../app/store';
import { getPrivateConversationIds } from '../conversationSelectors';
import { catchUp } from '../loading/catchUp';
import { addNewMessage, enrichBuddies } from '../loading/conversationActions';
import { isStranded } from '../sending/outgoingActions';
import { resendMessage } from '../sending/resendMessage';
import { getOutgoingMessages, updateParticipantBlocked, type ChatId } from '../talkState';
import { readUserId } from './addresses';
import type { IncomingChatMessage } from './parseStanza';
import { TalkManager } from './TalkManager';

type ShownConversation = { id?: ChatId; roomId?: string };

/** A room may have the number of a user, and may have been opened by its object's id only. */
function isShown(name: 'PrivateChat' | 'GroupChat', id: number, roomId?: string): boolean {
  const route = NavigationService.getCurrentRoute();
  if (route?.name !== name) return false;
  const { conversation } = route.params as { conversation?: ShownConversation };
  return String(conversation?.id) === String(id) || (!!roomId && conversation?.roomId === roomId);
}

/** Answers whether the message has come unseen. */
export const receivePrivateMessage =
  (data: IncomingChatMessage): AppThunk<boolean> =>
  (dispatch, getState) => {
    const { id, jid } = data.conversation;
    const isNew = !getPrivateConversationIds(getState()).includes(String(id));
    const isSeen = isShown('PrivateChat', id);
    dispatch(addNewMessage({ isPrivateMessage: true, data, incrementUnreadCount: !isSeen }));
    if (isNew) {
      void dispatch(enrichBuddies([jid]));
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

export const receiveBlockList = (jids: string[]) =>
  updateParticipantBlocked({
    blockedParticipantIds: jids.flatMap((jid) => readUserId(jid) ?? []),
    blocked: true,
  });

/** In the order in which they were written. */
const resendFailed = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const stranded = getOutgoingMessages(getState()).filter(isStranded);
  for (const message of stranded) await dispatch(resendMessage(message));
};

/** The roster comes with each login, and with it the time for all that a lost connection missed. */
export const receiveRoster =
  (jids: string[]): AppThunk =>
  (dispatch) => {
    void dispatch(enrichBuddies(jids));
    TalkManager.getBlockList();
    void dispatch(resendFailed());
    catchUp();
  };
