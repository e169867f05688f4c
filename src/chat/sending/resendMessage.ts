import type { AppThunk } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { loadGroupChatMessages, loadPrivateChatMessages } from '../loading/historyActions';
import { endSending, startSending } from './outgoingActions';
import { deliverGroupMessage } from './sendGroupMessage';
import { deliverPrivateMessage } from './sendPrivateMessage';
import {
  messageProgressed,
  messageTakenOut,
  type OutgoingMessage,
  type WithTalk,
} from '../talkState';

/** By how much the device's clock may be wrong. */
const CLOCK_ERROR = 2 * 60 * 1000;

function messagesOf({ talk }: WithTalk, { isPrivate, conversation }: OutgoingMessage) {
  const { id } = conversation;
  const held = isPrivate ? talk.privateConversations[id] : talk.groupConversations[id];
  return (held?.messages ?? []).flatMap((messageId) => talk.messages[messageId] ?? []);
}

/** When the connection broke off in the middle, the server may have the message all the same. */
const findInArchive =
  (message: OutgoingMessage): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { conversation, isPrivate, text, time } = message;
    const known = new Set(
      messagesOf(getState(), message).map(({ timestamp }) => String(timestamp)),
    );
    await dispatch(
      isPrivate
        ? loadPrivateChatMessages({ from: conversation.jid })
        : loadGroupChatMessages({ conversation, resetOnSuccess: false }),
    );
    const ownId = getLoggedUserId(getState());
    return messagesOf(getState(), message).some(
      ({ nick, txt, timestamp }) =>
        Number(nick) === ownId &&
        txt === text &&
        !known.has(String(timestamp)) &&
        Number(timestamp) / 1000 > time - CLOCK_ERROR,
    );
  };

/** Another try for a message that did not go out. */
export const resendMessage =
  (message: OutgoingMessage): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!startSending(message)) return;
    dispatch(messageProgressed({ id: message.id, progress: 'sending' }));
    if (await dispatch(findInArchive(message))) {
      endSending(message);
      dispatch(messageTakenOut(message));
      return;
    }
    await dispatch(
      message.isPrivate ? deliverPrivateMessage(message) : deliverGroupMessage(message),
    );
  };
