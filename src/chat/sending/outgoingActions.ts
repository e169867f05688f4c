import { getCurrentEvent } from '../../app/selectors';
import type { AppThunk } from '../../app/store';
import { getCountingEvent } from '../../gamification/gamificationActions';
import { Refused, TalkManager } from '../connection/TalkManager';
import { talkApi } from '../talkApi';
import {
  getOutgoingMessages,
  messageProgressed,
  messageWritten,
  stanzaIdOf,
  type ChatId,
  type OutgoingMessage,
  type WithTalk,
} from '../talkState';

type Written = Pick<OutgoingMessage, 'conversation' | 'text' | 'messageType' | 'isPrivate'>;

/** By id. What a closed app has left behind is not among them. */
const underWay = new Map<string, { ended: Promise<void>; end(): void }>();

/** A message that nobody is sending any more, though the server does not have it. */
export const isStranded = ({ id, progress }: OutgoingMessage): boolean =>
  progress !== 'sent' && !underWay.has(id);

/** Answers false for a message that is being sent already, as after a double tap. */
export function startSending({ id }: OutgoingMessage): boolean {
  if (underWay.has(id)) return false;
  let end = () => {};
  const ended = new Promise<void>((resolve) => (end = resolve));
  underWay.set(id, { ended, end });
  return true;
}

export function endSending({ id }: OutgoingMessage): void {
  underWay.get(id)?.end();
  underWay.delete(id);
}

export const whenEnded = async (id: string): Promise<void> => underWay.get(id)?.ended;

/** Optimistic: shows the message in its conversation before the server has it. */
export const writeMessage =
  ({ conversation, ...written }: Written): AppThunk<OutgoingMessage> =>
  (dispatch, getState) => {
    const { id, jid, title, roomId } = conversation;
    const time = Date.now();
    const { name } = getCurrentEvent(getState());
    const message: OutgoingMessage = {
      ...written,
      conversation: { id, jid, title, roomId },
      event: { ...getCountingEvent(getState()), name },
      // Another device of the user may write at the same moment.
      id: `${time}-${Math.random().toString(36).slice(2, 10)}`,
      time,
      progress: 'sending',
    };
    startSending(message);
    dispatch(messageWritten(message));
    return message;
  };

/** A message that did not go out keeps its text, for another try. Answers whether it did. */
export const sendOutgoing =
  (message: OutgoingMessage, send: () => Promise<void>): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const { id, refusals = 0 } = message;
    dispatch(messageProgressed({ id, progress: 'sending' }));
    try {
      await send();
      dispatch(messageProgressed({ id, progress: 'sent' }));
      return true;
    } catch (error) {
      const isRefused = error instanceof Refused;
      const more = isRefused ? { refusals: refusals + 1 } : {};
      dispatch(messageProgressed({ id, progress: 'failed', ...more }));
      return false;
    } finally {
      endSending(message);
    }
  };

export const findOutgoing = (state: WithTalk, id: string) =>
  getOutgoingMessages(state).find((message) => message.id === id);

/** By the server's clock: a device's one may be wrong by any time. */
async function newestStamp(
  { talk }: WithTalk,
  message: OutgoingMessage,
): Promise<ChatId | undefined> {
  const { conversation, isPrivate } = message;
  const held = talk[isPrivate ? 'privateConversations' : 'groupConversations'][conversation.id!];
  const newest = talk.messages[held?.messages?.[0] ?? ''];
  // The archive knows private messages by their ids.
  if (newest || isPrivate) return newest?.timestamp ?? 0;
  try {
    const [last] = await talkApi.getGroupChatMessages({ room: conversation.jid!, limit: 1 });
    return last?.timestamp ?? 0;
  } catch {
    return undefined;
  }
}

/** From now on the server may have the message, whatever is heard of it. */
export const handOver =
  ({ id }: OutgoingMessage): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    await TalkManager.whenReady();
    const message = findOutgoing(getState(), id);
    const after = message && (message.after ?? (await newestStamp(getState(), message)));
    // The user may have given it up meanwhile, or signed out.
    if (!message || !findOutgoing(getState(), id)) throw new Error('Nobody wants to send this.');
    dispatch(messageProgressed({ id, after, tries: (message.tries ?? 0) + 1 }));
    await TalkManager.sendMessage({
      to: message.conversation.jid!,
      message: message.text,
      id: stanzaIdOf(message),
      isPrivateMessage: message.isPrivate,
    });
  };

/** What is done around a message neither undoes it nor stops the rest. `callApi` reports failures. */
export const tryTo = async (work: Promise<unknown>): Promise<void> => {
  await work.catch(() => undefined);
};
