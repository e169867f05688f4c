import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useKeepTyped } from '../../app/keepTyped';
import { draftChanged, getDraft, type WithTalk } from '../talkState';

const REST = 300;

/**
 * What was written and not sent waits for the user to come back. Debounced: with every letter the store
 * would slow down typing.
 */
export function useDraft(key: string) {
  const dispatch = useAppDispatch();
  const kept = useSelector((state: WithTalk) => getDraft(state, key));
  const [typed, setTyped] = useState<string>();
  const keep = (text: string) => {
    dispatch(draftChanged({ key, text }));
    setTyped(undefined);
  };
  const flush = () => {
    if (typed !== undefined) keep(typed);
  };
  const flushLatest = useEffectEvent(flush);
  useEffect(() => {
    const timer = setTimeout(() => flushLatest(), REST);
    return () => clearTimeout(timer);
  }, [typed]);
  useEffect(() => () => flushLatest(), []);
  useKeepTyped(async () => flush());
  return { text: typed ?? kept, change: setTyped, clear: () => keep('') };
}
