import { restartApp } from '../device/device';
import type { DataOwner } from './dataOwner';
import { createQueue } from './queue';

const NAME = 'data';
/** Holds the id of the tab that had the data last. */
const LAST_OWNER = 'dataOwner';

/** A page that is reloaded finds that the browser has not quite ended the old one. */
const RELOADING = 300;
const NEXT_LOOK = 1000;
/** A tab that is frozen or has crashed says nothing for so long. */
const SILENCE = 3000;
const LONGEST_WRITE = 20_000;

const IF_FREE: LockOptions = { ifAvailable: true };

const ownId = `${Date.now()} ${Math.random()}`;
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

let isHere: boolean | undefined;
const listeners = new Set<() => void>();
const writers: (() => Promise<unknown>)[] = [];
let otherIsWriting: () => void = () => undefined;
let letGo: () => void = () => undefined;
let arrive: () => void;
const here = new Promise<void>((resolve) => (arrive = resolve));

/** Members may forbid sites to keep anything: even to ask throws then. */
function whereAllowed<T>(work: () => T): T | undefined {
  try {
    return work();
  } catch {
    return undefined;
  }
}

function settle(value: boolean): void {
  if (isHere === value) return;
  isHere = value;
  listeners.forEach((changed) => changed());
  if (!value) return;
  try {
    localStorage.setItem(LAST_OWNER, ownId);
  } catch {
    // No room: the lock alone has to do.
    whereAllowed(() => localStorage.removeItem(LAST_OWNER));
  }
  arrive();
}

/** Answers whether this tab got the lock. It then keeps it until it lets go or loses it. */
const request = (options: LockOptions) =>
  new Promise<boolean>((resolve) => {
    const hold = (lock: Lock | null) => {
      resolve(lock !== null);
      return lock && new Promise<void>((end) => (letGo = end));
    };
    navigator.locks.request(NAME, options, hold).catch(() => {
      resolve(false);
      // Another tab had waited too long for an answer.
      if (isHere) void restartApp();
    });
  });

const inTurn = createQueue();

const ask = (options: LockOptions, asked?: Promise<boolean>) =>
  inTurn(async () => {
    if (!isHere && (await (asked ?? request(options)))) settle(true);
    return isHere;
  });

/** Until the tab that has the data is closed. */
async function look(): Promise<void> {
  // At once, not in its turn: the browser answers while the app's other files are being read.
  if (await ask(IF_FREE, request(IF_FREE))) return;
  await wait(RELOADING);
  while (!(await ask(IF_FREE))) {
    settle(false);
    await wait(NEXT_LOOK);
  }
}

async function leave(): Promise<void> {
  channel?.postMessage('writing');
  await Promise.allSettled(writers.map((write) => write()));
  settle(false);
  letGo();
  // What this page has in memory will be old soon.
  await restartApp();
}

// Old browsers and pages without https have no locks.
const channel = 'locks' in navigator ? new BroadcastChannel(NAME) : undefined;
if (channel) {
  channel.onmessage = ({ data }) => {
    if (data === 'writing') otherIsWriting();
    else if (isHere) void leave();
  };
  void look();
} else settle(true);

export const dataOwner: DataOwner = {
  isHere: () => isHere,
  listen(changed) {
    listeners.add(changed);
    return () => void listeners.delete(changed);
  },
  here,
  async takeOver() {
    // Without locks the page that was loaded last has the data.
    if (!channel) return restartApp();
    const patience = new AbortController();
    const giveUp = () => patience.abort();
    let timer = setTimeout(giveUp, SILENCE);
    otherIsWriting = () => {
      clearTimeout(timer);
      timer = setTimeout(giveUp, LONGEST_WRITE);
    };
    channel.postMessage('leave');
    if (!(await ask({ signal: patience.signal }))) await ask({ steal: true });
    clearTimeout(timer);
  },
  beforeLeaving: (write) => void writers.push(write),
  check() {
    const last = isHere && whereAllowed(() => localStorage.getItem(LAST_OWNER));
    if (isHere !== false && (!last || last === ownId)) return;
    // A frozen tab wakes up: it must not write what it still had in mind.
    if (isHere && channel) void restartApp();
    settle(false);
    throw new Error('Another tab has the data.');
  },
};
