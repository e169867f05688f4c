import { useEffect, useRef } from 'react';

/** Calls the newest `callback` after `delay` ms; null starts no timer. */
export function useTimeout(callback: () => void, delay: number | null): void {
  const newest = useRef(callback);
  useEffect(() => {
    newest.current = callback;
  });
  useEffect(() => {
    if (delay === null) return;
    const timer = setTimeout(() => newest.current(), delay);
    return () => clearTimeout(timer);
  }, [delay]);
}
