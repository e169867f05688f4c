import { useEffect, useEffectEvent, useRef, useState } from 'react';

type Pages = {
  /** Rows so far. */
  count: number;
  /** Also with anything but the next page. */
  isLoading: boolean;
  /** Loads the next page, if there is one. Answers false when it could not be had. */
  load: () => unknown;
};

/** After a failure the end is told at once, and again. */
const PAUSE = 1000;

/**
 * For the end of a list, which is told once for each length. A call that comes while the list is
 * being loaded is made later, unless that brings more rows: then the list tells its new end.
 */
export function useNextPage({ count, isLoading, load }: Pages): () => void {
  const [waitsAt, setWaitsAt] = useState<number>();
  const failedAt = useRef(-Infinity);
  const ask = async () => {
    if (Date.now() - failedAt.current < PAUSE) return;
    if ((await load()) === false) failedAt.current = Date.now();
  };
  const askLater = useEffectEvent(ask);
  useEffect(() => {
    if (waitsAt === undefined || isLoading) return undefined;
    // By then a failure is known.
    const timer = setTimeout(() => {
      setWaitsAt(undefined);
      if (waitsAt === count) void askLater();
    }, 0);
    return () => clearTimeout(timer);
  }, [waitsAt, count, isLoading]);
  return () => (isLoading ? setWaitsAt(count) : void ask());
}
