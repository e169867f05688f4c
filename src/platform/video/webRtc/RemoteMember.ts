/*
 * Plays one remote sender: the sound goes to `playSound`, the picture to `shownStreams` under the
 * member's uid, and a separate video element waits for the first frame. `show` gathers a function
 * to end each of the three, and `stop` calls them.
 */
import { playSound, type Sound } from '../playSound';
import { shownStreams } from '../shownStreams';
import type { Kind } from './PeerLink';

/** Call the answer when nobody waits for it any more. */
function awaitFirstFrame(stream: MediaStream, onFrame: () => void): () => void {
  const video = document.createElement('video');
  const stop = () => {
    video.onloadeddata = null;
    video.srcObject = null;
  };
  video.onloadeddata = () => {
    // Clearing the handler first means one call of `onFrame` at most for each stream.
    stop();
    onFrame();
  };
  // Browsers let a muted video start without a gesture of the user.
  video.muted = true;
  video.srcObject = stream;
  video.play().catch(() => undefined);
  return stop;
}

/** Somebody who sends: their picture for the views, and their sound. */
export class RemoteMember {
  private readonly uid: number;
  private readonly onFirstFrame: () => void;
  private isSilent: boolean;
  private sound?: Sound;
  private ends: (() => void)[] = [];

  constructor(uid: number, isSilent: boolean, onFirstFrame: () => void) {
    this.uid = uid;
    this.isSilent = isSilent;
    this.onFirstFrame = onFirstFrame;
  }

  show({ audio, video }: Record<Kind, MediaStream>): void {
    // A second `show` replaces the first, so the earlier sound and picture must end here.
    this.stop();
    const sound = playSound(audio);
    sound.mute(this.isSilent);
    this.sound = sound;
    this.ends = [
      sound.stop,
      shownStreams.show(this.uid, video),
      awaitFirstFrame(video, this.onFirstFrame),
    ];
  }

  mute(isSilent: boolean): void {
    this.isSilent = isSilent;
    // Before the first `show` there is no sound; the remembered value is applied there.
    this.sound?.mute(isSilent);
  }

  stop(): void {
    this.ends.forEach((end) => end());
    this.ends = [];
  }
}
