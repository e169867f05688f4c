import { createElement, useEffect, useRef, useSyncExternalStore } from 'react';
import { View } from 'react-native';

import { shownStreams } from './browser/shownStreams';
import type { LocalVideoProps, RemoteVideoProps } from './videoTypes';

type Props = LocalVideoProps & { whose: number | 'own'; isMirrored: boolean };

function StreamVideo({ whose, isMirrored, renderMode, style }: Props) {
  const element = useRef<HTMLVideoElement>(null);
  const stream = useSyncExternalStore(shownStreams.listen, () => shownStreams.get(whose));
  useEffect(() => {
    const video = element.current;
    if (!video || !stream) return;
    video.srcObject = stream;
    // It fails when another stream follows at once.
    video.play().catch(() => undefined);
    return () => void (video.srcObject = null);
  }, [stream]);
  return (
    <View style={style}>
      {stream &&
        // The sound comes from elsewhere: it must not end with the view.
        createElement('video', {
          ref: element,
          muted: true,
          playsInline: true,
          style: {
            position: 'absolute',
            width: '100%',
            height: '100%',
            objectFit: renderMode === 'fit' ? 'contain' : 'cover',
            transform: isMirrored ? 'scaleX(-1)' : undefined,
          },
        })}
    </View>
  );
}

/** One's own picture is mirrored: people know themselves that way. */
export const LocalVideo = (props: LocalVideoProps) => (
  <StreamVideo {...props} whose="own" isMirrored />
);
export const RemoteVideo = ({ uid, isMirrored = false, ...props }: RemoteVideoProps) => (
  <StreamVideo {...props} whose={uid} isMirrored={isMirrored} />
);
