import { AppState } from 'react-native';

const MINUTE = 60_000;

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;

function tell(): void {
  clearTimeout(timer);
  if (!listeners.size) return;
  timer = setTimeout(tell, MINUTE - (Date.now() % MINUTE));
  for (const listener of [...listeners]) listener();
}

// Timers stand still while a device sleeps: it would show the old time for up to a minute.
AppState.addEventListener('change', (state) => state === 'active' && tell());

/**
 * Calls back as each minute of the clock begins, and when the app comes to the front. One timer serves
 * all, as many rows want to know.
 */
export function eachMinute(listener: () => void): () => void {
  if (!listeners.size) timer = setTimeout(tell, MINUTE - (Date.now() % MINUTE));
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (!listeners.size) clearTimeout(timer);
  };
}
