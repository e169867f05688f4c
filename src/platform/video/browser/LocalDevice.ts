type Open = () => Promise<MediaStreamTrack>;

/** A camera or microphone: open while it is wanted. */
export class LocalDevice {
  private readonly openDevice: Open;
  private readonly onTrack: (track: MediaStreamTrack | null) => void;
  private track?: MediaStreamTrack;
  private opening?: Promise<void>;
  private isWanted = false;

  constructor(openDevice: Open, onTrack: (track: MediaStreamTrack | null) => void) {
    this.openDevice = openDevice;
    this.onTrack = onTrack;
  }

  get isOn(): boolean {
    return !!this.track?.enabled;
  }

  /** Ends when the device is open; rejects when the browser or the member refuses it. */
  async open(): Promise<void> {
    this.isWanted = true;
    while (this.isWanted && !this.track)
      await (this.opening ??= this.take().finally(() => (this.opening = undefined)));
    // It may be open and muted.
    if (this.track && this.isWanted) this.track.enabled = true;
  }

  /** It stays open: a headset would take a second to speak again. */
  mute(): void {
    if (this.opening) this.isWanted = false;
    if (this.track) this.track.enabled = false;
  }

  close(): void {
    this.isWanted = false;
    if (!this.track) return;
    this.track.stop();
    this.track = undefined;
    this.onTrack(null);
  }

  private async take(): Promise<void> {
    const track = await this.openDevice();
    // The member may have thought about the browser's question for longer than it mattered.
    if (!this.isWanted) return track.stop();
    this.track = track;
    // Such as a camera that is pulled out.
    track.addEventListener('ended', () => {
      if (track === this.track) this.close();
    });
    this.onTrack(track);
  }
}
