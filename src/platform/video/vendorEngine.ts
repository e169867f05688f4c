/*
 * Runs the phone's native video engine behind the promises and events of `VideoEngine`. Calls go
 * to the service through one helper, which turns negative results into rejections and does nothing
 * after the engine's end. Joining is a state of its own: `arrive` is set while it is under way,
 * `isIn` once it has succeeded, and both decide which events get out. Only one engine lives at a
 * time, so creating one first releases the one before.
 */
import {
  AudioProfileType,
  AudioScenarioType,
  ChannelProfileType,
  ClientRoleType,
  ConnectionChangedReasonType,
  ConnectionStateType,
  createAgoraRtcEngine,
  OrientationMode,
  RemoteAudioState,
  RemoteAudioStateReason,
  RemoteVideoState,
  RemoteVideoStateReason,
  type IRtcEngine,
  type IRtcEngineEventHandler,
} from 'react-native-agora';

import { createEngineEvents } from './engineEvents';
import { inTime } from './inTime';
import type {
  AudioProfile,
  AudioScenario,
  ChannelProfile,
  VideoEncoderConfiguration,
  VideoEngine,
  VideoEvents,
} from './videoTypes';

/** The service has one engine at a time. */
let current: VendorEngine | undefined;

export function createVendorEngine(appId: string): VideoEngine {
  // Left out of builds without an account.
  if (!createAgoraRtcEngine) throw new Error('This build has no video service.');
  // The former must give back its service before another is created. Whoever still holds it can go
  // on calling it without effect.
  current?.release();
  current = new VendorEngine(createAgoraRtcEngine(), appId);
  return current;
}

/**
 * The service answers with numbers: 0 passes, while -2, say, throws.
 */
function check(result: number): void {
  if (result < 0) throw new Error(`The video service refuses this (${result}).`);
}

class VendorEngine implements VideoEngine {
  private service?: IRtcEngine;
  private readonly events = createEngineEvents();
  private readonly handler: IRtcEngineEventHandler;
  private hasCamera = false;
  private isIn = false;
  /** Ends the way into the channel, with a reason when it has failed. */
  private arrive?: (failure?: Error) => void;

  constructor(service: IRtcEngine, appId: string) {
    this.service = service;
    // Kept in a field because `release` has to unregister the very same object.
    this.handler = this.createHandler();
    check(service.initialize({ appId }));
    service.registerEventHandler(this.handler);
  }

  private createHandler(): IRtcEngineEventHandler {
    const tell = <Event extends keyof VideoEvents>(
      event: Event,
      ...details: Parameters<VideoEvents[Event]>
    ) => {
      // Drops what the service still reports after a leave or a failed joining, when both are
      // unset.
      if (this.isIn || this.arrive) this.events.tell(event, ...details);
    };
    return {
      // Listeners hear of this from `joinChannel`, once its promise has settled.
      onJoinChannelSuccess: () => this.arrive?.(),
      onUserJoined: (_, uid) => tell('UserJoined', uid),
      onUserOffline: (_, uid) => tell('UserOffline', uid),
      onFirstRemoteVideoFrame: (_, uid) => tell('FirstRemoteVideoFrame', uid),
      // Passes on only changes caused by the other side muting or unmuting; a stop for another
      // reason is not told.
      onRemoteAudioStateChanged(_, uid, state, reason) {
        const { RemoteAudioReasonRemoteMuted, RemoteAudioReasonRemoteUnmuted } =
          RemoteAudioStateReason;
        const { RemoteAudioStateStopped, RemoteAudioStateDecoding } = RemoteAudioState;
        if (state === RemoteAudioStateStopped && reason === RemoteAudioReasonRemoteMuted)
          tell('RemoteAudioStateChanged', uid, 'Stopped', 'RemoteMuted');
        if (state === RemoteAudioStateDecoding && reason === RemoteAudioReasonRemoteUnmuted)
          tell('RemoteAudioStateChanged', uid, 'Decoding', 'RemoteUnmuted');
      },
      onRemoteVideoStateChanged(_, uid, state, reason) {
        const { RemoteVideoStateReasonRemoteMuted, RemoteVideoStateReasonRemoteUnmuted } =
          RemoteVideoStateReason;
        const { RemoteVideoStateStopped, RemoteVideoStateDecoding } = RemoteVideoState;
        if (state === RemoteVideoStateStopped && reason === RemoteVideoStateReasonRemoteMuted)
          tell('RemoteVideoStateChanged', uid, 'Stopped', 'RemoteMuted');
        if (state === RemoteVideoStateDecoding && reason === RemoteVideoStateReasonRemoteUnmuted)
          tell('RemoteVideoStateChanged', uid, 'Decoding', 'RemoteUnmuted');
      },
      onConnectionStateChanged: (_, state, reason) => {
        if (state !== ConnectionStateType.ConnectionStateFailed) return;
        // On the way in, this rejects the joining and `isIn` stays false, so no ChannelLost
        // follows. Once in, `arrive` is unset and only ChannelLost is told.
        this.arrive?.(new Error(`The video service lets us in no more (${reason}).`));
        const { ConnectionChangedSameUidLogin } = ConnectionChangedReasonType;
        if (this.isIn) tell('ChannelLost', reason === ConnectionChangedSameUidLogin);
      },
    };
  }

  /** Does nothing once the engine has been destroyed. */
  private async ask(act: (service: IRtcEngine) => number): Promise<void> {
    // As the method is async, a throw from `check` reaches the caller as a rejection.
    if (this.service) check(act(this.service));
  }

  on<Event extends keyof VideoEvents>(event: Event, listener: VideoEvents[Event]): void {
    this.events.on(event, listener);
  }

  enableAudio = () => this.ask((service) => service.enableAudio());

  /** That alone would open the camera. */
  enableVideo = () =>
    this.ask((service) => service.enableVideo() || service.enableLocalVideo(this.hasCamera));

  /**
   * The first argument is ignored: the profile is speech in either case, and only the scenario is
   * chosen.
   */
  setAudioProfile = (_: AudioProfile, scenario: AudioScenario) =>
    this.ask((service) =>
      service.setAudioProfile(
        AudioProfileType.AudioProfileSpeechStandard,
        scenario === 'Education'
          ? AudioScenarioType.AudioScenarioDefault
          : AudioScenarioType.AudioScenarioChatroom,
      ),
    );

  setVideoEncoderConfiguration = ({
    width,
    height,
    bitrate,
    frameRate,
  }: VideoEncoderConfiguration) =>
    this.ask((service) =>
      service.setVideoEncoderConfiguration({
        dimensions: { width, height },
        bitrate,
        frameRate,
        orientationMode: OrientationMode.OrientationModeAdaptive,
      }),
    );

  /**
   * With `||`, the role is set only when the profile call returned 0; otherwise that first result
   * is the one checked.
   */
  setChannelProfile(profile: ChannelProfile): Promise<void> {
    return this.ask((service) =>
      profile === 'LiveBroadcasting'
        ? service.setChannelProfile(ChannelProfileType.ChannelProfileLiveBroadcasting) ||
          service.setClientRole(ClientRoleType.ClientRoleAudience)
        : service.setChannelProfile(ChannelProfileType.ChannelProfileCommunication),
    );
  }

  /**
   * Remembered because `enableVideo` and `startPreview` depend on it: after false, neither turns
   * the camera on.
   */
  enableLocalVideo(isEnabled: boolean): Promise<void> {
    this.hasCamera = isEnabled;
    return this.ask((service) => service.enableLocalVideo(isEnabled));
  }

  /**
   * Without a camera the 0 counts as success, so audiences can make the same calls.
   */
  startPreview = () => this.ask((service) => (this.hasCamera ? service.startPreview() : 0));

  muteLocalAudioStream = (isMuted: boolean) =>
    this.ask((service) => service.muteLocalAudioStream(isMuted));

  muteLocalVideoStream = (isMuted: boolean) =>
    this.ask((service) => service.muteLocalVideoStream(isMuted));

  muteAllRemoteAudioStreams = (isMuted: boolean) =>
    this.ask((service) => service.muteAllRemoteAudioStreams(isMuted));

  muteRemoteAudioStream = (uid: number, isMuted: boolean) =>
    this.ask((service) => service.muteRemoteAudioStream(uid, isMuted));

  /**
   * Resolves once the service reports success; rejects when it refuses, when the channel is left
   * meanwhile or when time runs out.
   */
  async joinChannel(token: string, channelId: string, uid: number): Promise<void> {
    if (!this.service) return;
    // A joining still under way is rejected here, before its `arrive` is replaced.
    this.leave();
    const arriving = new Promise<void>((resolve, reject) => {
      this.arrive = (failure) => {
        this.arrive = undefined;
        if (failure) return reject(failure);
        this.isIn = true;
        resolve();
      };
    });
    // The promise's executor has already run, so this is the function of this very attempt, by
    // which it is recognised later.
    const { arrive } = this;
    // A negative result brings no event, so it ends the attempt directly.
    this.ask((service) => service.joinChannel(token, channelId, uid, {})).catch(arrive);
    await inTime(arriving).catch((error: unknown) => {
      // After a timeout nobody has called `arrive`, so it is still ours and the service must be
      // told to stop. After any other failure it is unset or belongs to a newer joining, which a
      // leave would end.
      if (this.arrive === arrive) this.leave();
      throw error;
    });
    // The channel may have been left between the success and this line, which runs a little later.
    if (this.isIn) this.events.tell('JoinChannelSuccess');
  }

  async leaveChannel(): Promise<void> {
    this.leave();
  }

  /**
   * Works in any state. `isIn` and `arrive` are both unset before the service is called, so events
   * that leaving sets off are not told.
   */
  private leave(): void {
    this.isIn = false;
    this.arrive?.(new Error('The channel was left.'));
    // It says so when there was none to leave.
    this.service?.leaveChannel();
  }

  async destroy(): Promise<void> {
    this.release();
  }

  /** Also what the room still holds when the next one begins. */
  release(): void {
    const { service } = this;
    // A room that destroys its engine after the next one was created stops here, and leaves that
    // one alone.
    if (!service) return;
    // Needs `this.service`, so it comes before the field is cleared; it also rejects a joining
    // that still waits.
    this.leave();
    this.service = undefined;
    this.events.clear();
    service.unregisterEventHandler(this.handler);
    service.release();
    if (current === this) current = undefined;
  }
}
