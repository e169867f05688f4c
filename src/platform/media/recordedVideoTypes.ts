import type { Ref } from 'react';

export type PlaybackStatus = {
  isPlaying: boolean;
  positionMillis: number;
  /** Only in the one report that tells of the end. */
  didJustFinish: boolean;
};

export type PlaybackOrder = {
  shouldPlay: boolean;
  /** It goes on where it is without one. */
  positionMillis?: number;
  /** How far off a phone may start; a browser starts exactly. */
  seekMillisToleranceBefore?: number;
  seekMillisToleranceAfter?: number;
};

export type VideoControl = {
  /** Done once the video stands as ordered. After a failure it loads again first. */
  setStatusAsync(order: PlaybackOrder): Promise<void>;
};

export type RecordedVideoProps = {
  uri: string;
  muted: boolean;
  /** The system's own. */
  hasControls: boolean;
  /** Every 5 seconds, and when playing starts, stops or ends. */
  onStatus: (status: PlaybackStatus) => void;
  onLoad?: () => void;
  onError?: (error: unknown) => void;
  /** The system's full screen opens or closes. */
  onFullScreenChange?: () => void;
  ref?: Ref<VideoControl>;
};

export const REPORT_EVERY = 5000;
