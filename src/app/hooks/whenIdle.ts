import { sharedMoment } from './sharedMoment';

/** Runs `task` once the screen has come to rest. Answers how to call it off. */
export const whenIdle = sharedMoment((run) => {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(run, { timeout: 1000 });
  else setTimeout(run, 0);
});
