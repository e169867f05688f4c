import type { PlaybackStatus, VideoControl } from '../../platform/media/recordedVideoTypes';

export type Recording = 'camera' | 'slides';

/** How far from the front video the one behind may start. */
const TOLERANCE = 1000;

/** Two recordings of one session: the one behind starts and stops with the one in front. */
export class VideoPair {
  private players: Partial<Record<Recording, VideoControl | null>> = {};
  private front: Recording = 'slides';
  private isRearPlaying = false;
  private newest: PlaybackStatus | undefined;

  connect = (recording: Recording, player: VideoControl | null) => {
    this.players[recording] = player;
  };

  bringToFront(recording: Recording): void {
    if (recording !== this.front) this.newest = undefined;
    this.front = recording;
  }

  /** What either of them does; only the front one leads. */
  async follow(recording: Recording, status: PlaybackStatus): Promise<void> {
    if (recording !== this.front) return;
    this.newest = status;
    const { isPlaying, positionMillis } = status;
    const rear = this.players[recording === 'camera' ? 'slides' : 'camera'];
    if (!rear || isPlaying === this.isRearPlaying) return;
    await rear.setStatusAsync({
      shouldPlay: isPlaying,
      positionMillis,
      seekMillisToleranceBefore: TOLERANCE,
      seekMillisToleranceAfter: TOLERANCE,
    });
    this.isRearPlaying = isPlaying;
    // The front one may have stopped while the one behind was still starting.
    if (this.newest && this.newest !== status) await this.follow(this.front, this.newest);
  }
}
