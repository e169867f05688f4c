/*
 * Describes as data how a video engine behaves when it gets into no channel, so that a test can
 * run the same cases against whatever engine its `create` makes. Each case makes its own engines,
 * drives them through their public calls and destroys them again. What it returns is a plain value
 * for the test to compare with `gives`.
 */
import type { VideoEngine } from './videoTypes';

type Create = () => Promise<VideoEngine>;

/**
 * Turns a rejection into a word, so a case can leave a joining pending without an unhandled
 * rejection.
 */
const fate = (promise: Promise<void>) =>
  promise.then(
    () => 'done',
    () => 'failed',
  );
const join = (engine: VideoEngine) => engine.joinChannel('no token', 'no-channel', 7);

/**
 * All calls start without waiting for each other. The result has one entry for each, eleven in
 * all, and a single refusal rejects the whole.
 */
const configure = (engine: VideoEngine) =>
  Promise.all([
    engine.enableAudio(),
    engine.enableVideo(),
    engine.setAudioProfile('SpeechStandard', 'Education'),
    engine.setVideoEncoderConfiguration({
      ...{ width: 720, height: 1080, bitrate: 1, frameRate: 30, orientationMode: 'Adaptative' },
    }),
    engine.setChannelProfile('Communication'),
    engine.muteLocalAudioStream(true),
    engine.muteLocalVideoStream(false),
    engine.enableLocalVideo(true),
    engine.muteAllRemoteAudioStreams(true),
    engine.muteRemoteAudioStream(7, false),
    engine.startPreview(),
  ]);

/** What every client of the video service does, also where nobody lets it into a channel. */
export const engineCases: {
  name: string;
  run(create: Create): Promise<unknown>;
  gives: unknown;
}[] = [
  {
    name: 'joining fails without a valid token, and events stay out',
    async run(create) {
      const engine = await create();
      const heard: string[] = [];
      engine.on('JoinChannelSuccess', () => heard.push('joined'));
      engine.on('ChannelLost', () => heard.push('lost'));
      await configure(engine);
      const joining = await fate(join(engine));
      await engine.destroy();
      return [joining, ...heard];
    },
    gives: ['failed'],
  },
  {
    name: 'leaving ends a joining that is under way',
    async run(create) {
      const engine = await create();
      await configure(engine);
      // Not awaited here: the joining must still be under way when the channel is left.
      const joining = fate(join(engine));
      await engine.leaveChannel();
      const fates = [await joining];
      // This second joining is ended by `destroy` instead of by leaving.
      const again = fate(join(engine));
      await engine.destroy();
      return [...fates, await again];
    },
    gives: ['failed', 'failed'],
  },
  {
    name: 'a destroyed engine takes every call, and does nothing',
    async run(create) {
      const engine = await create();
      await engine.destroy();
      await configure(engine);
      // Without a service there is nothing to join, so this resolves instead of failing.
      const joining = await fate(join(engine));
      await engine.leaveChannel();
      await engine.destroy();
      return joining;
    },
    gives: 'done',
  },
  {
    name: 'an engine that ends late leaves the next one alone',
    async run(create) {
      const first = await create();
      const second = await create();
      await first.leaveChannel();
      await first.destroy();
      const settings = await configure(second);
      await second.destroy();
      return settings.length;
    },
    gives: 11,
  },
];
