import { answerBy } from '../app/requests/answerBy';
import { hasInternetConnection } from '../app/requests/callApi';
import { stateStored, type AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { loadUnsentKinds, type Things } from '../app/unsent';
import { showAlert } from '../platform/dialogs/dialog';
import { getDataOwner, getIsAuthenticated } from './authState';
import { forgetKept, keepThings, readKept } from './keptThings';

const isEmpty = (things: Things) => Object.keys(things).length === 0;

async function sendAll(): Promise<void> {
  const kinds = await loadUnsentKinds();
  await Promise.all(kinds.map((kind) => kind.send()));
}

/** Also what waits for an event that is not installed. */
async function hasUnsent(member: number): Promise<boolean> {
  const kinds = await loadUnsentKinds();
  const found = await Promise.all([readKept(member), ...kinds.map((kind) => kind.find())]);
  return !found.every(isEmpty);
}

/** Who stays can look after it; nobody should lose it by a tap beside the question. */
const askToLose = () =>
  new Promise<boolean>((answer) => {
    const text = (part: string) => translate(`signOutUnsent${part}`);
    showAlert(
      text('Title'),
      text('Message'),
      [
        { text: text('StayButton'), style: 'cancel', onPress: () => answer(false) },
        { text: text('LoseButton'), style: 'destructive', onPress: () => answer(true) },
      ],
      { cancelable: false },
    );
  });

/** Long enough for a slow network, short enough for who wants to leave: they are asked then. */
const SENDING_TIME = 8000;

/** Before a sign-out. Answers whether nothing is left to lose, or the member gives it up. */
export const settleUnsent = (): AppThunk<Promise<boolean>> => async (_, getState) => {
  const member = getDataOwner(getState());
  if (member === undefined || !(await hasUnsent(member))) return true;
  if (getIsAuthenticated(getState()) && (await hasInternetConnection())) {
    await answerBy(Date.now() + SENDING_TIME, sendAll());
    if (!(await hasUnsent(member))) return true;
  }
  return askToLose();
};

/** Puts what the member has not sent out of sight, until they sign in again. */
export async function keepUnsent(member: number): Promise<void> {
  for (const kind of await loadUnsentKinds())
    await keepThings(member, kind.name, await kind.find());
}

/** For who has just signed in: lays back what waited for them, and sends all that is unsent. */
export const returnUnsent = (): AppThunk<Promise<void>> => async (_, getState) => {
  const member = getDataOwner(getState());
  if (member === undefined) return;
  for (const kind of await loadUnsentKinds()) {
    const kept = await readKept(member, kind.name);
    if (isEmpty(kept)) continue;
    if (getDataOwner(getState()) !== member) return;
    const waiting = (await kind.giveBack(kept)) ?? {};
    await stateStored();
    const names = Object.keys(kept).filter((name) => !(name in waiting));
    await forgetKept(member, kind.name, names);
  }
  await sendAll();
};
