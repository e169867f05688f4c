import { isRefusal } from '../../app/requests/httpClient';
import { whenOnline } from '../../app/requests/whenOnline';
import { store } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';

/** What the platform still counts as the member's, such as a seat or a token. */
type Held = {
  userId: number | undefined;
  remove: () => Promise<unknown>;
  attempt?: Promise<void>;
};

const FIRST_DELAY = 5_000;
const LONGEST_DELAY = 300_000;

const held = new Set<Held>();
let delay = FIRST_DELAY;
let timer: ReturnType<typeof setTimeout> | undefined;

async function attempt(one: Held) {
  const userId = getLoggedUserId(store.getState());
  try {
    // Nobody can give back what was another member's.
    if (one.userId === userId) await one.remove();
    // Who was signed out may come back.
    if (userId !== undefined) held.delete(one);
  } catch (error) {
    // Such as of something that is gone already.
    if (isRefusal(error)) held.delete(one);
  }
  if (held.size > 0) {
    timer ??= setTimeout(tryLater, delay);
    return;
  }
  clearTimeout(timer);
  timer = undefined;
  delay = FIRST_DELAY;
}

const start = (one: Held) =>
  (one.attempt ??= attempt(one).finally(() => (one.attempt = undefined)));

function tryLater() {
  timer = undefined;
  delay = Math.min(2 * delay, LONGEST_DELAY);
  whenOnline('what is held in live rooms', () => void giveAllBack());
}

/** Ends when each has been tried: whoever enters a room must not find the own old seat there. */
export const giveAllBack = async (): Promise<void> => {
  await Promise.all([...held].map(start));
};

/** Retry: repeats the removal for as long as there is no network to do it. */
export function giveBack(
  remove: () => Promise<unknown>,
  userId = getLoggedUserId(store.getState()),
): void {
  const one: Held = { userId, remove };
  held.add(one);
  void start(one);
}
