import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

const nothing = () => undefined;
let calls = 0;

/** The screen stays on until the answer is called. */
export function keepAwake(): () => void {
  const tag = `awake ${++calls}`;
  const begun = activateKeepAwakeAsync(tag);
  begun.catch(nothing);
  return () => void begun.then(() => deactivateKeepAwake(tag)).catch(nothing);
}
