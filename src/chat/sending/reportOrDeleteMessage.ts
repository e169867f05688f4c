/*
 * Reports a chat message or deletes it on the server, then tells the user in a snackbar how it
 * went. One request serves both cases, with `deleteMessage` choosing the call, the action types
 * and the texts. The outcome isn't handed to the caller, as the promise carries no value.
 */
import { runRequest } from '../../app/requests/runRequest';
import type { AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { talkApi } from '../talkApi';
import { DELETE_MESSAGE, REPORT_MESSAGE, type ChatId } from '../talkState';

const OUTCOMES = {
  delete: { done: 'groupChatDeleteMessageRemoved', failed: 'groupChatDeleteMessageError' },
  report: { done: 'groupChatReportMessageSuccess', failed: 'groupChatReportMessageError' },
};

type Chosen = {
  conversation: { id: ChatId };
  messageId: ChatId;
  deleteMessage?: boolean;
  isPrivate?: boolean;
};

export const reportOrDeleteMessage =
  ({
    conversation,
    messageId,
    deleteMessage = false,
    isPrivate,
  }: Chosen): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { id } = conversation;
    // The group call takes this whole message, so it should be in the state by now; a private
    // deletion needs just the id.
    const message = getState().talk.messages[messageId];
    // Goes with the start and with the result, so that both name the message concerned.
    const actionParams = { conversation: { id }, messageId, deleteMessage, isPrivate };
    const tell = async () => {
      await (deleteMessage && isPrivate
        ? talkApi.deletePrivateChatMessage({ messageId })
        : talkApi.reportOrDeleteGroupChatMessage({ message, conversationId: id, deleteMessage }));
      return { actionParams };
    };
    const actions = deleteMessage ? DELETE_MESSAGE : REPORT_MESSAGE;
    const isDone = await dispatch(runRequest(actions, tell, { start: { actionParams } }));
    const { done, failed } = OUTCOMES[deleteMessage ? 'delete' : 'report'];
    dispatch(setSnackbarMessage(translate(isDone ? done : failed)));
  };
