/*
 * Takes an outgoing message back for good: copies in the archive are deleted first, then the
 * message leaves the state. It holds the same claim on the message id as sending does, so giving
 * up and a resend can't overlap. A search or deletion that fails doesn't keep the message.
 */
import type { AppThunk } from '../../app/store';
import { loadGroupChatMessages, loadPrivateChatMessages } from '../loading/historyActions';
import { messageTakenOut, outgoingIdOf, type ChatId, type OutgoingMessage } from '../talkState';
import { findInArchive } from './findInArchive';
import { endSending, startSending } from './outgoingActions';
import { reportOrDeleteMessage } from './reportOrDeleteMessage';

/** Some archives keep what was refused, and what arrived without an answer is there, too. */
const deleteCopies =
  (message: OutgoingMessage): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isIt = (stanzaId: string) => outgoingIdOf(stanzaId) === message.id;
    // A message that was never handed over has no `tries`, and the search answers with an empty
    // list at once.
    const copies = await dispatch(findInArchive(message, isIt));
    if (copies.length === 0) return;
    const { isPrivate } = message;
    const conversation = message.conversation as { id: ChatId; jid: string };
    // The history comes first, because `reportOrDeleteMessage` looks the message up in the state.
    await dispatch(
      isPrivate
        ? loadPrivateChatMessages({ from: conversation.jid })
        : loadGroupChatMessages({ conversation, resetOnSuccess: false }),
    );
    for (const { id: messageId } of copies) {
      const chosen = { conversation, messageId, deleteMessage: true, isPrivate };
      await dispatch(reportOrDeleteMessage(chosen));
    }
  };

/** The user no longer wants to send it. */
export const giveUpMessage =
  (message: OutgoingMessage): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!startSending(message)) return;
    await dispatch(deleteCopies(message)).catch(() => undefined);
    endSending(message);
    dispatch(messageTakenOut(message));
  };
