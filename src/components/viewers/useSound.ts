import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';

import { ErrorService } from '../../app/ErrorService';
import { createSound, type Sound, type SoundStatus } from '../../platform/media/audio';

const SILENT = { isPlaying: false, positionMillis: 0, playableDurationMillis: 0 };

/**
 * One recording at a time. Lazy: it is loaded with the first tap. It stops when the screen is left,
 * also for one above it.
 */
export function useSound(uri: string) {
  const [status, setStatus] = useState(SILENT);
  const [loading, setLoading] = useState(false);
  const sound = useRef<Sound>(undefined);
  // Each load has a number: one that answers after the screen has gone stays silent.
  const round = useRef(0);

  const drop = useCallback(() => {
    round.current += 1;
    sound.current?.unload();
    sound.current = undefined;
    setStatus(SILENT);
  }, []);
  useFocusEffect(useCallback(() => drop, [drop]));

  const load = async () => {
    const own = (round.current += 1);
    const fail = (error: unknown) => {
      if (own !== round.current) return;
      drop();
      void ErrorService.showErrorAlert({ error, context: 'play recording' });
    };
    const listen = (next: SoundStatus) => {
      if (own !== round.current) return;
      if (next.error) return fail(next.error);
      if (next.didJustFinish) drop();
      else setStatus(next);
    };
    setLoading(true);
    try {
      const loaded = await createSound(uri, listen);
      if (own !== round.current) return loaded.unload();
      sound.current = loaded;
      loaded.play();
    } catch (error) {
      fail(error);
    } finally {
      setLoading(false);
    }
  };
  const toggle = () => {
    if (!sound.current) return loading ? undefined : void load();
    return status.isPlaying ? sound.current.pause() : sound.current.play();
  };
  return { status, toggle };
}
