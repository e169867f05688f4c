import { useEffect, useState } from 'react';
import { onTouch } from '../screen/onTouch';

/** Longer than a finger takes that was on its way already, and than a busy browser for its tap. */
const ARRIVAL = 600;

/**
 * For what comes over the screens by itself. Until it is settled, taps were meant for what lies below,
 * and so they are again once it leaves. Browsers look where a tap ends: it never settles during one.
 */
export function useIsSettled(isVisible: boolean): boolean {
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    if (!isVisible) return;
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      clearTimeout(timer);
      timer = setTimeout(() => setIsSettled(true), ARRIVAL);
    };
    wait();
    const stop = onTouch(wait);
    return () => {
      stop();
      clearTimeout(timer);
      setIsSettled(false);
    };
  }, [isVisible]);
  return isVisible && isSettled;
}
