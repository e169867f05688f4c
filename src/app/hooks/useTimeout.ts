import { useEffect, useEffectEvent } from 'react';

/** Calls the latest `callback` after `delay` ms; null starts no timer. */
export function useTimeout(callback: () => void, delay: number | null): void {
  const end = useEffectEvent(callback);
  useEffect(() => {
    if (delay === null) return;
    const timer = setTimeout(() => end(), delay);
    return () => clearTimeout(timer);
  }, [delay]);
}
