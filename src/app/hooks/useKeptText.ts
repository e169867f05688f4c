import { useEffect, useEffectEvent, useState } from 'react';

import { useKeepTyped } from '../keepTyped';

const REST = 300;

/**
 * What stands in a field waits in the store until it is sent. Debounced: with every letter the store
 * would slow down typing.
 */
export function useKeptText(kept: string, keep: (text: string) => void) {
  const [typed, setTyped] = useState<string>();
  const keepNow = (text: string) => {
    keep(text);
    setTyped(undefined);
  };
  const flush = () => {
    if (typed !== undefined) keepNow(typed);
  };
  const flushLatest = useEffectEvent(flush);
  useEffect(() => {
    const timer = setTimeout(() => flushLatest(), REST);
    return () => clearTimeout(timer);
  }, [typed]);
  useEffect(() => () => flushLatest(), []);
  useKeepTyped(async () => flush());
  return { text: typed ?? kept, change: setTyped, keep: keepNow };
}
