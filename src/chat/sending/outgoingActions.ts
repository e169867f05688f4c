import { getCurrentEvent } from '../../app/selectors';
import type { AppThunk } from '../../app/store';
import { getCountingEvent } from '../../gamification/gamificationActions';
import { messageProgressed, messageWritten, type OutgoingMessage } from '../talkState';

type Written = Omit<OutgoingMessage, 'id' | 'time' | 'progress' | 'event'>;

let count = 0;

/** Their ids. What a closed app has left behind is not among them. */
const underWay = new Set<string>();

/** A message that nobody is sending any more, though the server does not have it. */
export const isStranded = ({ id, progress }: OutgoingMessage): boolean =>
  progress !== 'sent' && !underWay.has(id);

/** Answers false for a message that is being sent already, as after a double tap. */
export function startSending({ id }: OutgoingMessage): boolean {
  if (underWay.has(id)) return false;
  underWay.add(id);
  return true;
}

export const endSending = ({ id }: OutgoingMessage) => void underWay.delete(id);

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
      id: `${time}-${++count}`,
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
    const { id } = message;
    dispatch(messageProgressed({ id, progress: 'sending' }));
    try {
      await send();
      dispatch(messageProgressed({ id, progress: 'sent' }));
      return true;
    } catch {
      dispatch(messageProgressed({ id, progress: 'failed' }));
      return false;
    } finally {
      endSending(message);
    }
  };

/** What is done around a message neither undoes it nor stops the rest. `callApi` reports failures. */
export const tryTo = async (work: Promise<unknown>): Promise<void> => {
  await work.catch(() => undefined);
};
