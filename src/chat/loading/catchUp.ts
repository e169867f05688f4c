import { useEffect, useEffectEvent } from 'react';

const loads = new Set<() => void>();

/** For each login: nobody repeats what was said in rooms while the connection was gone. */
export const catchUp = () => loads.forEach((load) => load());

/** Loads again, while its screen is open, what the connection may have missed. */
export function useCatchUp(load: () => void): void {
  const loadLatest = useEffectEvent(load);
  useEffect(() => {
    const run = () => loadLatest();
    loads.add(run);
    return () => void loads.delete(run);
  }, []);
}
