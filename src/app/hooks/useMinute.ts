import { useSyncExternalStore } from 'react';

const MINUTE = 60_000;

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** A device that slept through the end of the minute calls as soon as it wakes up. */
function waitForNext(): void {
  timer = setTimeout(
    () => {
      waitForNext();
      for (const listener of [...listeners]) listener();
    },
    MINUTE - (Date.now() % MINUTE),
  );
}

/** One timer for all, as many rows want to know. */
function subscribe(listener: () => void): () => void {
  if (!listeners.size) waitForNext();
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (!listeners.size) clearTimeout(timer);
  };
}

/** Asks again with each minute, and draws the caller again when the answer is another one. */
export const useEachMinute = <Answer extends string | number>(ask: () => Answer): Answer =>
  useSyncExternalStore(subscribe, ask, ask);

const getMinute = () => Math.floor(Date.now() / MINUTE);

/** Draws the caller again with each minute: what is on now would else stay so. Answers its number. */
export const useMinute = (): number => useEachMinute(getMinute);
