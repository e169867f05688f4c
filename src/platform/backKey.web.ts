import type { BackListener } from './backKey';

// Each step that the app can go back has an entry in the browser's history: without a state to
// restore and without an address of its own, only with its number.
type Entry = { step?: number } | null;

const listeners: BackListener[] = [];
let steps = 0;
let panels = 0;
let goBack: () => void = () => undefined;
/** Browsers move through their history later than they are told to. */
let isMoving = false;
let timer: ReturnType<typeof setTimeout> | undefined;

const position = () => (history.state as Entry)?.step ?? 0;

function move(by: number) {
  isMoving = true;
  history.go(by);
}

function follow() {
  if (isMoving) return;
  const at = position();
  const wanted = steps + panels;
  for (let step = at + 1; step <= wanted; step++) history.pushState({ step }, '');
  if (wanted < at) move(wanted - at);
}

/** Several changes of the same moment make one. */
function followSoon() {
  clearTimeout(timer);
  timer = setTimeout(follow, 0);
}

function takeStep() {
  if (!listeners.some((listener) => listener())) goBack();
}

function onPopState() {
  const pressed = isMoving ? 0 : steps + panels - position();
  isMoving = false;
  for (let press = 0; press < pressed; press++) takeStep();
  followSoon();
}

export function onBackKey(listener: BackListener): () => void {
  listeners.unshift(listener);
  return () => void listeners.splice(listeners.indexOf(listener), 1);
}

/** For what lies over the screen: a step of its own, that closes it. */
export function onBackKeyOver(close: () => void): () => void {
  const forget = onBackKey(() => {
    close();
    return true;
  });
  panels += 1;
  followSoon();
  return () => {
    forget();
    panels -= 1;
    followSoon();
  };
}

export function setBackSteps(count: number, back: () => void): void {
  steps = count;
  goBack = back;
  followSoon();
}

export const closeApp = () => false;

window.addEventListener('popstate', onPopState);
