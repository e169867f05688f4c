import type { BackListener } from './backKey';

// Each step that the app can go back has an entry in the browser's history: without a state to
// restore and without an address of its own, only with its number.
type Entry = { step?: number } | null;

const listeners: BackListener[] = [];
/** Of the windows over the screens: a screen below may come up after them. */
const windows: BackListener[] = [];
let steps = 0;
let panels = 0;
let goBack: () => void = () => undefined;
/** The entry where the browser stands. */
let position = 0;
/** On its way to another entry: browsers move later than they are told to. */
let isMoving = false;
/** Until then it may still come where it was told to, without a press. */
let lateUntil = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

/** A press that changed nothing in the app needs its entry again. */
const PRESS_DELAY = 1000;
const LONGEST_MOVE = 1000;

const readPosition = () => (history.state as Entry)?.step ?? 0;

type HistoryEntries = {
  entries(): { key: string }[];
  currentEntry: { index: number };
  traverseTo(key: string): { finished: Promise<unknown> };
};

/**
 * Frames that were navigated have entries of their own between the app's. The newer interface knows
 * the app's from them; with the older one a step may end at a frame's, which nothing tells.
 */
async function moveBack(count: number): Promise<void> {
  const { navigation } = window as { navigation?: HistoryEntries };
  const entry = navigation?.entries()[navigation.currentEntry.index - count];
  if (entry) {
    await navigation!.traverseTo(entry.key).finished.catch(() => undefined);
    return;
  }
  history.go(-count);
  lateUntil = await new Promise<number>((resolve) => {
    window.addEventListener('popstate', () => resolve(0), { once: true });
    setTimeout(() => resolve(performance.now() + LONGEST_MOVE), LONGEST_MOVE);
  });
}

function follow() {
  if (isMoving) return;
  const wanted = steps + panels;
  while (position < wanted) history.pushState({ step: ++position }, '');
  if (position === wanted) return;
  isMoving = true;
  void moveBack(position - wanted).then(() => {
    const before = position;
    isMoving = false;
    position = readPosition();
    followIn(position === before ? PRESS_DELAY : 0);
    // The user may have pressed meanwhile.
    goBackFrom(wanted);
  });
}

/** What each press of the browser's button means that has led from there to where it stands. */
function goBackFrom(before: number) {
  for (let press = position; press < before; press++) {
    if (![...windows, ...listeners].some((listener) => listener())) goBack();
  }
}

/** Several changes of the same moment make one. */
function followIn(delay: number) {
  clearTimeout(timer);
  timer = setTimeout(follow, delay);
}

/** The next press may come at once: a new step has its entry before anything else happens. */
function followSteps() {
  if (steps + panels > position) follow();
  else followIn(0);
}

function onPopState() {
  if (isMoving) return;
  const before = position;
  position = readPosition();
  const isPress = performance.now() >= lateUntil;
  lateUntil = 0;
  followIn(isPress ? PRESS_DELAY : 0);
  if (isPress) goBackFrom(before);
}

function addTo(list: BackListener[], listener: BackListener): () => void {
  list.unshift(listener);
  return () => void list.splice(list.indexOf(listener), 1);
}

export const onBackKey = (listener: BackListener) => addTo(listeners, listener);

/** A step of its own, that closes something. */
function addPanel(list: BackListener[], close: () => void): () => void {
  const forget = addTo(list, () => {
    close();
    return true;
  });
  panels += 1;
  followSteps();
  return () => {
    forget();
    panels -= 1;
    followIn(0);
  };
}

export const onBackKeyOver = (close: () => void) => addPanel(windows, close);

export const onBackKeyInside = (close: () => void) => addPanel(listeners, close);

export function setBackSteps(count: number, back: () => void): void {
  steps = count;
  goBack = back;
  followSteps();
}

/** Pages cannot close themselves. */
export const closeApp = () => false;

// After a reload the app starts on its first screen, whatever the browser remembers.
position = readPosition();
window.addEventListener('popstate', onPopState);
