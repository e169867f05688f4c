import { createElement, useEffect, useRef, useSyncExternalStore } from 'react';
import { View } from 'react-native';

import { shownStreams } from './browser/shownStreams';
import type { LocalVideoProps, RemoteVideoProps } from './videoTypes';

type Props = LocalVideoProps & { whose: number | 'own' };

function StreamVideo({ whose, renderMode, style }: Props) {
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
            // People know themselves mirrored; what others hold up must stay readable.
            transform: whose === 'own' ? 'scaleX(-1)' : undefined,
          },
        })}
    </View>
  );
}

export const LocalVideo = (props: LocalVideoProps) => <StreamVideo {...props} whose="own" />;
export const RemoteVideo = ({ uid, ...props }: RemoteVideoProps) => (
  <StreamVideo {...props} whose={uid} />
);
