import { Image } from 'expo-image';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { getIsOnline } from '../../app/requests/networkState';
import { spreadOut } from '../../platform/services/spreadOut';

/** Backoff. Some pictures don't exist: after the last of these looks only a new network brings more. */
const WAITS = [5_000, 10_000, 20_000, 40_000];
const ON_NEW_NETWORK = [1_000, ...WAITS];

/** Calls back when a picture that got lost can be had. */
export function useLostPicture(uri: string | undefined, comeBack: () => void): void {
  const isOnline = useSelector(getIsOnline);
  const looks = useRef<{ uri?: string; waits: number[] }>({ waits: [] });
  const tell = useEffectEvent(comeBack);
  useEffect(() => {
    if (!uri) return undefined;
    if (!isOnline) {
      looks.current = { uri, waits: ON_NEW_NETWORK };
      return undefined;
    }
    // One that comes and gets lost again goes on from there: it may be damaged.
    if (looks.current.uri !== uri) looks.current = { uri, waits: WAITS };
    let timer: ReturnType<typeof setTimeout>;
    let isWanted = true;
    const look = async () => {
      looks.current.waits = looks.current.waits.slice(1);
      // It stays in the cache from which it is drawn.
      const isThere = await Image.prefetch(uri).catch(() => false);
      if (!isWanted) return;
      if (isThere) tell();
      else lookLater();
    };
    const lookLater = () => {
      const [wait] = looks.current.waits;
      if (wait) timer = setTimeout(() => void look(), spreadOut(wait));
    };
    lookLater();
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [uri, isOnline]);
}

/** Whether a picture could not be had: its place is for something else until it can. */
export function useMissingPicture(uri: string | null | undefined) {
  const [failed, setFailed] = useState<string>();
  const isMissing = !!uri && failed === uri;
  const tryAgain = () => setFailed(undefined);
  useLostPicture(isMissing ? uri : undefined, tryAgain);
  return { isMissing, onError: () => setFailed(uri ?? undefined), tryAgain };
}
