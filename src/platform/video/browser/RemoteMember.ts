import type { Kind } from './browserChannel';
import { playSound, type Sound } from './playSound';
import { shownStreams } from './shownStreams';

/** Call the answer when nobody waits for it any more. */
function awaitFirstFrame(stream: MediaStream, onFrame: () => void): () => void {
  const video = document.createElement('video');
  const stop = () => {
    video.onloadeddata = null;
    video.srcObject = null;
  };
  video.onloadeddata = () => {
    stop();
    onFrame();
  };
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
  private hide?: () => void;

  constructor(uid: number, isSilent: boolean, onFirstFrame: () => void) {
    this.uid = uid;
    this.isSilent = isSilent;
    this.onFirstFrame = onFirstFrame;
  }

  /** A stream takes the place of the last one of its kind. */
  receive(kind: Kind, stream: MediaStream): void {
    if (kind === 'audio') {
      this.sound?.stop();
      this.sound = playSound(stream);
      this.sound.mute(this.isSilent);
      return;
    }
    this.hide?.();
    const ends = [shownStreams.show(this.uid, stream), awaitFirstFrame(stream, this.onFirstFrame)];
    this.hide = () => ends.forEach((end) => end());
  }

  mute(isSilent: boolean): void {
    this.isSilent = isSilent;
    this.sound?.mute(isSilent);
  }

  stop(): void {
    this.hide?.();
    this.sound?.stop();
  }
}
