import type { AppThunk } from '../../app/store';
import { createQueue } from '../../platform/storage/queue';
import { getOutgoingMessages, messageProgressed, type OutgoingMessage } from '../talkState';
import { findInArchive } from './findInArchive';
import { endSending, findOutgoing, isStranded, startSending, whenEnded } from './outgoingActions';
import { deliverGroupMessage } from './sendGroupMessage';
import { deliverPrivateMessage } from './sendPrivateMessage';

/** A message that ends the connection, or is refused, would be so for ever: then only the user retries. */
const mayGoOut = ({ tries = 0, refusals }: OutgoingMessage) => tries < 2 && !refusals;

type Search = 'there' | 'missing' | 'unknown';

/** Another try for a message that did not go out. */
export const resendMessage =
  (message: OutgoingMessage, { isAsked = true } = {}): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!startSending(message)) return;
    const { id } = message;
    dispatch(messageProgressed({ id, progress: 'sending' }));
    const search = await dispatch(findInArchive(message)).then(
      (rows): Search => (rows.length > 0 ? 'there' : 'missing'),
      (): Search => 'unknown',
    );
    if (search === 'there' || (search === 'missing' && (isAsked || mayGoOut(message)))) {
      const deliver = message.isPrivate ? deliverPrivateMessage : deliverGroupMessage;
      return void (await dispatch(deliver(message, search === 'there')));
    }
    endSending(message);
    dispatch(messageProgressed({ id, progress: 'failed' }));
  };

const inTurn = createQueue();

/**
 * Retries what nobody is sending any more, in the order in which it was written; done when every
 * message has an answer. Each login calls for it, also while the one before is at work.
 */
export const resendStranded = (): AppThunk<Promise<void>> => (dispatch, getState) =>
  inTurn(async () => {
    for (const { id } of getOutgoingMessages(getState())) {
      await whenEnded(id);
      const message = findOutgoing(getState(), id);
      if (message && isStranded(message)) {
        await dispatch(resendMessage(message, { isAsked: false }));
      }
    }
  });
