import { useEffect, useEffectEvent, useRef, useState } from 'react';

type Pages = {
  /** Names the row at the end. */
  last: number | string | undefined;
  /** Also with anything but the next page. */
  isLoading: boolean;
  /** Loads the next page, if there is one. Answers false when it could not be had. */
  load: () => unknown;
};

/** After a failure the end is told at once, and again. */
const PAUSE = 1000;

/**
 * For the end of a list, which is told once as long as it stays there. A call that comes while the
 * list is being loaded is made later, unless that brings more rows: then the new end is told.
 */
export function useNextPage({ last, isLoading, load }: Pages): () => void {
  const [waiting, setWaiting] = useState<Pick<Pages, 'last'>>();
  const failedAt = useRef(-Infinity);
  const ask = async () => {
    if (Date.now() - failedAt.current < PAUSE) return;
    if ((await load()) === false) failedAt.current = Date.now();
  };
  const askLater = useEffectEvent(ask);
  useEffect(() => {
    if (!waiting || isLoading) return undefined;
    // By then a failure is known.
    const timer = setTimeout(() => {
      setWaiting(undefined);
      if (waiting.last === last) void askLater();
    }, 0);
    return () => clearTimeout(timer);
  }, [waiting, last, isLoading]);
  return () => (isLoading ? setWaiting({ last }) : void ask());
}
