import type { AppThunk } from '../../app/store';
import { messageProgressed, messageWritten, type OutgoingMessage } from '../talkState';

type Written = Omit<OutgoingMessage, 'id' | 'time' | 'progress'>;

let count = 0;

/** Shows the message in its conversation before the server has it. */
export const writeMessage =
  ({ conversation, ...written }: Written): AppThunk<OutgoingMessage> =>
  (dispatch) => {
    const { id, jid, title, roomId } = conversation;
    const time = Date.now();
    const message: OutgoingMessage = {
      ...written,
      conversation: { id, jid, title, roomId },
      id: `${time}-${++count}`,
      time,
      progress: 'sending',
    };
    dispatch(messageWritten(message));
    return message;
  };

/** A message that did not go out keeps its text, for another try. Answers whether it did. */
export const sendOutgoing =
  ({ id }: OutgoingMessage, send: () => Promise<void>): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    dispatch(messageProgressed({ id, progress: 'sending' }));
    try {
      await send();
      dispatch(messageProgressed({ id, progress: 'sent' }));
      return true;
    } catch {
      dispatch(messageProgressed({ id, progress: 'failed' }));
      return false;
    }
  };

/** What is done around a message neither undoes it nor stops the rest. `callApi` reports failures. */
export const tryTo = async (work: Promise<unknown>): Promise<void> => {
  await work.catch(() => undefined);
};
