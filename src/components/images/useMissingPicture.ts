import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { getIsOnline } from '../../app/requests/networkState';
import { getImageSize } from '../../platform/media/imageSize';

/** Backoff. Some pictures don't exist: after the last of these looks only a new network brings more. */
const WAITS = [5_000, 10_000, 20_000, 40_000];
const SOON = 500;

/** Calls back when a picture that got lost can be had. */
export function useLostPicture(uri: string | undefined, comeBack: () => void): void {
  const isOnline = useSelector(getIsOnline);
  const wasOffline = useRef(false);
  const tell = useEffectEvent(comeBack);
  useEffect(() => {
    if (!uri) return undefined;
    if (!isOnline) {
      wasOffline.current = true;
      return undefined;
    }
    let timer: ReturnType<typeof setTimeout>;
    let isWanted = true;
    const lookAfter = ([wait, ...later]: number[]) => {
      if (!wait || !isWanted) return;
      const look = () =>
        getImageSize(uri).then(
          () => isWanted && tell(),
          () => lookAfter(later),
        );
      timer = setTimeout(() => void look(), wait);
    };
    lookAfter(wasOffline.current ? [SOON, ...WAITS] : WAITS);
    wasOffline.current = false;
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
