import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';

import type { AppState } from '../../app/store';
import { useLiveSession } from '../useLiveSession';

function Follower({ id }: { id: string }) {
  useLiveSession({ id });
  return null;
}

/**
 * The session's own screen below a room keeps the room up to date. A room that was reached from
 * elsewhere, or that other sessions have covered meanwhile, does so itself.
 */
export function SessionFollower({ id }: { id: string }) {
  const { getState } = useStore<AppState>();
  const isFocused = useIsFocused();
  const [isAlone, setIsAlone] = useState(false);
  useEffect(() => {
    if (!isFocused) return;
    // Screens that close with this one's opening must have gone.
    const timer = setTimeout(() => {
      if (getState().virtual.currentId !== id) setIsAlone(true);
    });
    return () => clearTimeout(timer);
  }, [isFocused, getState, id]);
  return isAlone && <Follower id={id} />;
}
