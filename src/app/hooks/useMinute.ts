import { useSyncExternalStore } from 'react';

import { eachMinute } from '../../platform/device/eachMinute';

/** Asks again with each minute, and draws the caller again when the answer is another one. */
export const useEachMinute = <Answer extends string | number>(ask: () => Answer): Answer =>
  useSyncExternalStore(eachMinute, ask, ask);

const getMinute = () => Math.floor(Date.now() / 60_000);

/** Draws the caller again with each minute: what is on now would else stay so. Answers its number. */
export const useMinute = (): number => useEachMinute(getMinute);
