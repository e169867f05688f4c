/*
 * Runs a member's side of a video channel in the browser. Calls that enable or mute one's own
 * devices record a wish, and `useDevices` weighs the wishes against channel and profile; the
 * resulting tracks come back through `send` and go on to the channel. In the other direction the
 * channel reports members and streams, which become `RemoteMember` objects and events. All of it
 * hangs on `channel`: without one, `useDevices` opens nothing and `tell` stays silent.
 */
import { createEngineEvents } from '../engineEvents';
import { inTime } from '../inTime';
import { shownStreams } from './shownStreams';
import type { ChannelProfile, VideoEngine, VideoEvents } from '../videoTypes';
import type { Channel, Kind, Muted, OpenChannel, Sender, Tracks } from './browserChannel';
import { ownDevices, type Devices, type Picture } from './devices';
import { LocalDevice } from './LocalDevice';
import { RemoteMember } from './RemoteMember';

/** Camera, microphone and what comes from the others, whichever way it takes. */
export class BrowserEngine implements VideoEngine {
  private readonly openChannel: OpenChannel;
  private readonly events = createEngineEvents();
  private readonly camera: LocalDevice;
  private readonly microphone: LocalDevice;
  /**
   * `tracks` and `muted` are changed in place and never replaced, because the channel is given
   * these very objects when it is opened.
   */
  private readonly tracks: Tracks = { audio: null, video: null };
  private readonly muted = { isAudioMuted: true, isVideoMuted: true };
  private readonly others = new Map<number, { sender: Sender; media: RemoteMember }>();
  /** Members who are not heard, or all but those who are. */
  private silence = { isForAll: false, exceptions: new Set<number>() };
  /**
   * These wishes outlive a channel: `end` leaves them alone, and the next join applies them.
   */
  private wants = { camera: false, video: true, audio: true };
  private picture: Picture = { width: 1280, height: 720, frameRate: 30 };
  private profile: ChannelProfile = 'Communication';
  private channel?: Channel;
  private isDestroyed = false;
  private hideOwn?: () => void;

  constructor(openChannel: OpenChannel, devices: Devices = ownDevices) {
    this.openChannel = openChannel;
    this.camera = new LocalDevice(
      () => devices.openCamera(this.picture),
      (track) => {
        // The former picture goes before a new one is shown; a null track, as after closing, only
        // takes it down.
        this.hideOwn?.();
        this.hideOwn = track ? shownStreams.show('own', new MediaStream([track])) : undefined;
        this.send('video', track);
      },
    );
    this.microphone = new LocalDevice(
      () => devices.openMicrophone(),
      (track) => this.send('audio', track),
    );
  }

  on<Event extends keyof VideoEvents>(event: Event, listener: VideoEvents[Event]): void {
    this.events.on(event, listener);
  }

  async enableAudio(): Promise<void> {}
  async enableVideo(): Promise<void> {}
  async setAudioProfile(): Promise<void> {}
  /** One's own picture shows as soon as the camera is open. */
  async startPreview(): Promise<void> {}

  async setVideoEncoderConfiguration(picture: Picture): Promise<void> {
    // Read when the camera is opened; one that is already open keeps its picture until the next
    // opening.
    this.picture = picture;
  }

  async setChannelProfile(profile: ChannelProfile): Promise<void> {
    // Opens or closes nothing by itself; the next join or call of `useDevices` reads it.
    this.profile = profile;
  }

  async enableLocalVideo(isEnabled: boolean): Promise<void> {
    this.wants.camera = isEnabled;
    await this.useDevices();
  }

  async muteLocalAudioStream(isMuted: boolean): Promise<void> {
    this.wants.audio = !isMuted;
    await this.useDevices();
  }

  async muteLocalVideoStream(isMuted: boolean): Promise<void> {
    this.wants.video = !isMuted;
    await this.useDevices();
  }

  async muteAllRemoteAudioStreams(isMuted: boolean): Promise<void> {
    // Drops the exceptions, so the latest call for all wins. `greet` applies the rule to those who
    // come later.
    this.silence = { isForAll: isMuted, exceptions: new Set() };
    for (const { media } of this.others.values()) media.mute(isMuted);
  }

  async muteRemoteAudioStream(uid: number, isMuted: boolean): Promise<void> {
    const { isForAll, exceptions } = this.silence;
    // Only deviations from the rule for all are kept. With all muted, unmuting 7 adds it to
    // `exceptions`, and muting 7 again removes it.
    if (isMuted === isForAll) exceptions.delete(uid);
    else exceptions.add(uid);
    this.others.get(uid)?.media.mute(isMuted);
  }

  async joinChannel(token: string, channelId: string, uid: number): Promise<void> {
    if (this.isDestroyed) return;
    this.end();
    // Keeps late calls of a channel that was left or replaced from touching the present one.
    // `openChannel` must not call back before it returns, since `channel` has no value until then.
    const ifPresent =
      <Details extends unknown[]>(act: (...details: Details) => void) =>
      (...details: Details) => {
        if (this.channel === channel) act(...details);
      };
    const channel: Channel = this.openChannel({
      ...{ token, channelId, uid, muted: this.muted, tracks: this.tracks },
      sends: this.profile === 'Communication',
      onSenders: ifPresent((senders) => this.meet(senders)),
      onStream: ifPresent((sender, kind, stream) =>
        this.others.get(sender)?.media.receive(kind, stream),
      ),
      onLost: ifPresent((isElsewhere?: boolean) => {
        // Told before `end`, which clears the channel that `tell` requires.
        this.tell('ChannelLost', isElsewhere);
        this.end();
      }),
    });
    // Set before the devices are asked for, as `useDevices` opens them only with a channel.
    this.channel = channel;
    try {
      // The first failure rejects both, so a refused camera or microphone ends the join too.
      await Promise.all([inTime(channel.enter()), this.useDevices()]);
    } catch (error) {
      // Another join may have taken over meanwhile, and its channel must stay.
      if (this.channel === channel) this.end();
      throw error;
    }
    // Entering may succeed after the member has left or joined anew; that must not be told as a
    // success.
    if (this.channel !== channel) throw new Error('The channel was left.');
    this.tell('JoinChannelSuccess');
  }

  async leaveChannel(): Promise<void> {
    this.end();
  }

  async destroy(): Promise<void> {
    this.isDestroyed = true;
    this.end();
    this.events.clear();
  }

  /** A listener may leave while others still wait for their turn. */
  private tell<Event extends keyof VideoEvents>(
    event: Event,
    ...details: Parameters<VideoEvents[Event]>
  ): void {
    if (this.channel) this.events.tell(event, ...details);
  }

  private end(): void {
    const { channel } = this;
    // Cleared first: closing a device calls `send`, which would otherwise report each lost track
    // to the channel that is being left.
    this.channel = undefined;
    this.camera.close();
    this.microphone.close();
    for (const { media } of this.others.values()) media.stop();
    this.others.clear();
    channel?.leave();
  }

  /** Camera and microphone are open in a channel only, and only of those who are seen there. */
  private async useDevices(): Promise<void> {
    const { camera, video, audio } = this.wants;
    const isSeen = !!this.channel && this.profile === 'Communication';
    if (!isSeen || !camera || !video) this.camera.close();
    // Unlike the camera, the microphone is only muted here; `end` closes it.
    if (!isSeen || !audio) this.microphone.mute();
    try {
      await Promise.all([
        isSeen && camera && video && this.camera.open(),
        isSeen && audio && this.microphone.open(),
      ]);
    } finally {
      // Needed even if no track changed or a device was refused: muting the microphone doesn't
      // call `send`.
      this.tellMuted();
    }
  }

  private send(kind: Kind, track: MediaStreamTrack | null): void {
    // Stored before the channel is told, since the call passes only the kind.
    this.tracks[kind] = track;
    this.channel?.changeTrack(kind);
    this.tellMuted();
  }

  private tellMuted(): void {
    const { muted, microphone, camera } = this;
    const [isAudioMuted, isVideoMuted] = [!microphone.isOn, !camera.isOn];
    if (muted.isAudioMuted === isAudioMuted && muted.isVideoMuted === isVideoMuted) return;
    // Updated without a channel too, so that the next one starts with the present state.
    Object.assign(muted, { isAudioMuted, isVideoMuted });
    this.channel?.changeMuted();
  }

  private meet(senders: Sender[]): void {
    // The list is complete: whoever is missing has left. If 1 and 2 are known and 2 and 3 are
    // listed, 1 goes offline and 3 is greeted.
    const uids = new Set(senders.map(({ uid }) => uid));
    for (const [uid, { media }] of this.others) {
      if (uids.has(uid)) continue;
      media.stop();
      this.others.delete(uid);
      this.tell('UserOffline', uid);
    }
    for (const sender of senders) {
      // Somebody who has just heard of another one may have left.
      if (!this.channel) return;
      const known = this.others.get(sender.uid);
      if (known) this.others.set(sender.uid, { ...known, sender: { ...sender } });
      else this.greet(sender);
      this.tellChanges(known?.sender, sender);
    }
  }

  private greet(sender: Sender): void {
    const { uid } = sender;
    const { isForAll, exceptions } = this.silence;
    // With all muted and 7 excepted, `true !== true` is false, so 7 is heard; anyone else starts
    // muted.
    const media = new RemoteMember(uid, exceptions.has(uid) !== isForAll, () =>
      this.tell('FirstRemoteVideoFrame', uid),
    );
    // Registered before it is told, so a listener that mutes the newcomer at once finds its media.
    this.others.set(uid, { sender, media });
    this.tell('UserJoined', uid);
  }

  /** Who has been muted from the start is told as well. */
  private tellChanges(
    former: Muted = { isAudioMuted: false, isVideoMuted: false },
    { uid, isAudioMuted, isVideoMuted }: Sender,
  ): void {
    const tell = (
      event: 'RemoteAudioStateChanged' | 'RemoteVideoStateChanged',
      isMuted: boolean,
    ) =>
      isMuted
        ? this.tell(event, uid, 'Stopped', 'RemoteMuted')
        : this.tell(event, uid, 'Decoding', 'RemoteUnmuted');
    // A newcomer with sound on and camera off differs from the default only in video, so only that
    // event is told, as `Stopped`.
    if (former.isAudioMuted !== isAudioMuted) tell('RemoteAudioStateChanged', isAudioMuted);
    if (former.isVideoMuted !== isVideoMuted) tell('RemoteVideoStateChanged', isVideoMuted);
  }
}
