/*
 * Collects unsent messages and draft texts from the store as plain records, and puts such records
 * back. `find` and `giveBack` are counterparts: one returns the map, by message id or draft key,
 * that the other takes. What the store already holds wins over what is given back.
 */
import { store } from '../../app/store';
import type { UnsentKind } from '../../app/unsent';
import { TalkManager } from '../connection/TalkManager';
import {
  draftChanged,
  getDraft,
  getOutgoingMessages,
  messageWritten,
  type OutgoingMessage,
} from '../talkState';
import { resendStranded } from './resendMessage';

export const chatMessages: UnsentKind = {
  name: 'chatMessages',
  async find() {
    const unsent = getOutgoingMessages(store.getState()).filter(
      ({ progress }) => progress !== 'sent',
    );
    return Object.fromEntries(unsent.map((message) => [message.id, message]));
  },
  async send() {
    // Each login to the chat sends them, too.
    if (TalkManager.jid) await store.dispatch(resendStranded());
  },
  async giveBack(messages) {
    const held = new Set(getOutgoingMessages(store.getState()).map(({ id }) => id));
    // It comes back as 'failed', whatever its progress was. An id still in `outgoing` is skipped,
    // since `messageWritten` would append it a second time.
    for (const message of Object.values(messages) as OutgoingMessage[])
      if (!held.has(message.id)) store.dispatch(messageWritten({ ...message, progress: 'failed' }));
  },
};

/** What stands in the fields for new messages. */
export const chatDrafts: UnsentKind = {
  name: 'chatDrafts',
  find: async () => store.getState().talk.drafts,
  send: async () => undefined,
  // An empty draft counts as none.
  async giveBack(drafts) {
    for (const [key, text] of Object.entries(drafts) as [string, string][])
      if (!getDraft(store.getState(), key)) store.dispatch(draftChanged({ key, text }));
  },
};
