import type { AppThunk } from '../../app/store';
import { getOutgoingMessages, messageProgressed, type OutgoingMessage } from '../talkState';
import { findInArchive } from './findInArchive';
import { endSending, isStranded, startSending } from './outgoingActions';
import { deliverGroupMessage } from './sendGroupMessage';
import { deliverPrivateMessage } from './sendPrivateMessage';

/** A message that ends the connection would do so for ever: then only the user tries again. */
const MOST_TRIES = 2;

type Search = 'there' | 'missing' | 'unknown';

/** Another try for a message that did not go out. */
export const resendMessage =
  (message: OutgoingMessage, { isAsked = true } = {}): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!startSending(message)) return;
    const { id, tries = 0 } = message;
    dispatch(messageProgressed({ id, progress: 'sending' }));
    const search = await dispatch(findInArchive(message)).then(
      (row): Search => (row ? 'there' : 'missing'),
      (): Search => 'unknown',
    );
    if (search === 'there' || (search === 'missing' && (isAsked || tries < MOST_TRIES))) {
      const deliver = message.isPrivate ? deliverPrivateMessage : deliverGroupMessage;
      return void (await dispatch(deliver(message, search === 'there')));
    }
    endSending(message);
    dispatch(messageProgressed({ id, progress: 'failed' }));
  };

let lastRun = Promise.resolve();

/**
 * What nobody is sending any more, in the order in which it was written. Each login calls for it, also
 * while the one before is at work.
 */
export const resendStranded = (): AppThunk<Promise<void>> => (dispatch, getState) => {
  const resend = async () => {
    for (const { id } of getOutgoingMessages(getState()).filter(isStranded)) {
      const message = getOutgoingMessages(getState()).find((one) => one.id === id);
      if (message) await dispatch(resendMessage(message, { isAsked: false }));
    }
  };
  return (lastRun = lastRun.then(resend, resend));
};
