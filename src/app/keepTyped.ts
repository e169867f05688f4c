import { useEffect, useEffectEvent } from 'react';

import { answerBy } from './requests/answerBy';

/** An editor that doesn't answer must not keep anybody from signing in. */
const LONGEST_WAIT = 2000;

const keepers = new Set<() => Promise<unknown>>();

/** Before screens close by themselves. Answers whether all is kept: the device may be full. */
export async function keepTyped(): Promise<boolean> {
  const kept = Promise.allSettled(Array.from(keepers, (keep) => keep()));
  const results = await answerBy(Date.now() + LONGEST_WAIT, kept);
  return !!results?.every(({ status }) => status === 'fulfilled');
}

/** For an editor whose text is nowhere else yet. `keep` puts it where its member will find it. */
export function useKeepTyped(keep: () => Promise<unknown>): void {
  const keepLatest = useEffectEvent(keep);
  useEffect(() => {
    const keeper = () => keepLatest();
    keepers.add(keeper);
    return () => void keepers.delete(keeper);
  }, []);
}
