/*
 * Builds the action sheet for one message and runs what the user picks. The hook returns a
 * callback that chooses the entries by who wrote the message, whether the talk is private and
 * whether the message is still on its way. Messages with an `outgoing` part go through a thunk of
 * their own, the others end in a request to report or delete. Each entry carries its own action,
 * so the index from the sheet is enough to run it.
 */
import { useCallback } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { isSameId } from '../../app/isSameId';
import type { AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { showActionSheet, showAlert } from '../../platform/dialogs/dialog';
import { copyText } from '../../platform/services/clipboard';
import { giveUpMessage } from '../sending/giveUpMessage';
import { reportOrDeleteMessage } from '../sending/reportOrDeleteMessage';
import { resendMessage } from '../sending/resendMessage';
import type { ChatId, OutgoingMessage } from '../talkState';
import type { ShownMessage } from './shownMessage';

type Option = { title: string; choose?: () => void; isDestructive?: boolean };

/**
 * The cancel entry has to come last, because its index is taken from the length: for copy, remove,
 * cancel it is 2, and the destructive index is 1. Cancel has no `choose`, so picking it does
 * nothing.
 */
function show(options: Option[]) {
  const destructive = options.findIndex(({ isDestructive }) => isDestructive);
  showActionSheet(
    {
      options: options.map(({ title }) => title),
      cancelButtonIndex: options.length - 1,
      destructiveButtonIndex: destructive < 0 ? undefined : destructive,
    },
    (index) => options[index]?.choose?.(),
  );
}

const askToDelete = (remove: () => void) =>
  showAlert(
    translate('groupChatDeleteMessageDialogTitle'),
    translate('groupChatDeleteMessageDialogMessage'),
    [
      { text: translate('groupChatDeleteMessageDialogCancel'), style: 'cancel' },
      {
        text: translate('groupChatDeleteMessageDialogConfirm'),
        style: 'destructive',
        onPress: remove,
      },
    ],
  );

const showOutgoing =
  (message: OutgoingMessage, copy: Option, cancel: Option): AppThunk =>
  (dispatch) => {
    // Only a failed message can be sent again or given up; in any other state it can just be
    // copied.
    if (message.progress !== 'failed') return show([copy, cancel]);
    const giveUp = () => void dispatch(giveUpMessage(message));
    const title = translate('groupChatDeleteMessageDialogTitle');
    const again = {
      title: translate('talkTryAgain'),
      choose: () => void dispatch(resendMessage(message)),
    };
    show([again, copy, { title, isDestructive: true, choose: giveUp }, cancel]);
  };

type Where = { conversationId?: ChatId; isPrivate: boolean; ownId?: ChatId };

/** What can be done with a message. */
export function useMessageOptions({ conversationId, isPrivate, ownId }: Where) {
  const dispatch = useAppDispatch();
  return useCallback(
    ({ _id: messageId, text, user, outgoing }: ShownMessage) => {
      if (!user || !text) return;
      const copy = { title: translate('messageCopyOption'), choose: () => void copyText(text) };
      const cancel = { title: translate('groupChatDeleteMessageDialogCancel') };
      if (outgoing) return dispatch(showOutgoing(outgoing, copy, cancel));
      // Reporting and deleting need this id, so without it an arrived message opens no sheet at
      // all.
      if (conversationId === undefined) return;
      // Both requests are the same but for the flag: true deletes, false reports.
      const tell = (deleteMessage: boolean) => {
        const conversation = { id: conversationId };
        const chosen = { conversation, messageId, deleteMessage, isPrivate };
        void dispatch(reportOrDeleteMessage(chosen));
      };
      const remove = {
        title: translate('groupChatDeleteMessageDialogTitle'),
        isDestructive: true,
        // Deleting waits for a second confirmation, while a report goes out at once.
        choose: () => askToDelete(() => tell(true)),
      };
      const report = { title: translate('groupChatReportMessage'), choose: () => tell(false) };
      if (isSameId(user._id, ownId)) return show([copy, remove, cancel]);
      show(isPrivate ? [copy, cancel] : [copy, report, cancel]);
    },
    [conversationId, dispatch, isPrivate, ownId],
  );
}
