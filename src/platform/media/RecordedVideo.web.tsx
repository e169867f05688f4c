import { createElement, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';

import { REPORT_EVERY, type PlaybackOrder, type RecordedVideoProps } from './recordedVideoTypes';

export type * from './recordedVideoTypes';

const FILL = { position: 'absolute', width: '100%', height: '100%', objectFit: 'contain' } as const;

async function follow(video: HTMLVideoElement, { shouldPlay, positionMillis }: PlaybackOrder) {
  if (video.error) video.load();
  if (positionMillis !== undefined) video.currentTime = positionMillis / 1000;
  if (!shouldPlay) return video.pause();
  // It fails when a pause follows at once, too.
  return video.play().catch(() => undefined);
}

/** As on phones, a video that looks for its place or waits for the network stands still. */
const isMoving = ({ paused, ended, seeking, readyState }: HTMLVideoElement) =>
  !paused && !ended && !seeking && readyState > HTMLMediaElement.HAVE_CURRENT_DATA;

/** The browser's own player. */
export function RecordedVideo(props: RecordedVideoProps) {
  const { uri, muted, hasControls, onStatus, onLoad, onError, onFullScreenChange, ref } = props;
  const element = useRef<HTMLVideoElement>(null);
  useImperativeHandle(ref, () => ({
    setStatusAsync: async (order) => {
      if (element.current) await follow(element.current, order);
    },
  }));

  const report = (didJustFinish: boolean) => {
    const { currentTime } = element.current!;
    const positionMillis = currentTime * 1000;
    onStatus({ isPlaying: isMoving(element.current!), positionMillis, didJustFinish });
  };
  const tick = useEffectEvent(() => report(false));
  useEffect(() => {
    const timer = setInterval(() => tick(), REPORT_EVERY);
    return () => clearInterval(timer);
  }, []);

  const tell = ({ type }: { type: string }) => report(type === 'ended');
  return createElement('video', {
    ref: element,
    src: uri,
    muted,
    controls: hasControls,
    playsInline: true,
    preload: 'metadata',
    style: FILL,
    onPlaying: tell,
    onPause: tell,
    onSeeking: tell,
    onWaiting: tell,
    onEnded: tell,
    onLoadedData: onLoad,
    onError: () => onError?.(element.current?.error?.message),
    onFullscreenChange: onFullScreenChange,
  });
}
