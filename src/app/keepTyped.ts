import { useEffect, useEffectEvent } from 'react';

import { answerBy } from './requests/answerBy';

/** An editor that doesn't answer must not keep anybody from signing in. */
const LONGEST_WAIT = 2000;

const keepers = new Set<() => Promise<unknown>>();

/** Before every screen closes by itself: another member is about to sign in. */
export async function keepTyped(): Promise<void> {
  const kept = Promise.allSettled(Array.from(keepers, (keep) => keep()));
  await answerBy(Date.now() + LONGEST_WAIT, kept);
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
