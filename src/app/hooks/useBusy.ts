import { useRef, useState } from 'react';

/**
 * Guards against double taps. Runs one task at a time: a second tap starts nothing, even before the
 * screen shows the first.
 */
export function useBusy() {
  const isUnderWay = useRef(false);
  const [isBusy, setIsBusy] = useState(false);
  const set = (value: boolean) => {
    isUnderWay.current = value;
    setIsBusy(value);
  };
  const whileBusy = async (task: () => Promise<unknown>): Promise<void> => {
    if (isUnderWay.current) return;
    set(true);
    try {
      await task();
    } finally {
      set(false);
    }
  };
  return { isBusy, whileBusy };
}
