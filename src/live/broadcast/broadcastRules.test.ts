/*
 * Checks the broadcast rules as pure functions: plain session objects and lists of stream numbers
 * go in, and no store, channel or screen is needed. The cases mostly set two conditions against
 * each other to show which one wins.
 */
import type { VirtualEventSession, VirtualEventUser } from '../virtualTypes';
import {
  areSlidesMissing,
  getPanelUsers,
  getPresenter,
  getVideoArea,
  isUploadedVideoMuted,
} from './broadcastRules';

/**
 * By default an active presenter whose record id equals the user id; each test overrides only what
 * it is about.
 */
const user = (UserId: number, more: Partial<VirtualEventUser> = {}): VirtualEventUser => ({
  id: UserId,
  UserId,
  VirtualEventSessionId: 640,
  role: 'presenter',
  isActive: true,
  ...more,
});

/**
 * Added to a user's id this gives the number of that user's slides stream, so 10000003 belongs to
 * user 3.
 */
const SLIDES = 10_000_000;
const RECORDED = 20_000_000;

test('the presenter is the first of the session, not of the channel, who is on air', () => {
  const users = [
    user(1, { isActive: false }),
    user(2, { isActive: false, hasVideoActive: true }),
    user(3),
    user(4, { rtmpInfo: { uid: 99 } }),
  ];
  // User 1 is online but neither active nor playing a video. User 2 is found only under the
  // recorded number, not under 2 itself. User 3 wins over 4 by slides alone, since the session's
  // order decides, and 4 is also found by the outside number 99.
  const cases: [online: number[], presenter: number | undefined][] = [
    [[], undefined],
    [[1], undefined],
    [[2, 4], 4],
    [[4, 3, RECORDED + 2], 2],
    [[99, SLIDES + 3], 3],
    [[99], 4],
  ];
  for (const [online, presenter] of cases) {
    expect(getPresenter({ VirtualEventUsers: users }, online)?.UserId).toBe(presenter);
  }
});

test('a panel shows who is seen or heard: guests, moderators, presenters, each by name', () => {
  const named = (id: number, lastName: string | undefined, role: string, more = {}) =>
    user(id, { role, User: { lastName }, isMicrophoneOn: true, ...more });
  const session: VirtualEventSession = {
    mode: 'panelDiscussion',
    VirtualEventUsers: [
      named(1, 'Adams', 'presenter'),
      named(2, 'Baker', 'moderator'),
      named(3, undefined, 'speaker'),
      named(4, 'young', 'speaker', { isMicrophoneOn: false, isVideoOn: true }),
      named(5, 'Zhou', 'speaker'),
      named(6, 'Ames', 'moderator'),
      named(7, 'Silent', 'speaker', { isMicrophoneOn: false }),
      named(8, 'Away', 'speaker'),
    ],
  };
  const ids = (mode?: string) =>
    getPanelUsers({ ...session, mode }, [1, 2, 3, 4, 5, 6, 7]).map(({ UserId }) => UserId);
  // Guests have no place in the list of roles and so rank as -1, before moderators at 0 and
  // presenters at 1. Case is ignored, which puts "young" before "Zhou", and the guest without a
  // last name closes that group. User 7 is neither seen nor heard, and 8 is not online.
  expect(ids('panelDiscussion')).toEqual([4, 5, 3, 6, 2, 1]);
  expect(ids('speakerAndSlides')).toEqual([]);
});

test('what the room sees', () => {
  // A presenter with an outside stream number is shown in the area of the uploaded video, even
  // when no video is active.
  const fromElsewhere = user(1, { rtmpInfo: { uid: 99 } });
  expect(getVideoArea({ mode: 'panelDiscussion', activeVideoId: 'a' }, undefined)).toBe('panel');
  expect(getVideoArea({ activeVideoId: 'a' }, user(1))).toBe('speaker');
  expect(getVideoArea({ activeVideoId: 'a' }, undefined)).toBe('uploadedVideo');
  expect(getVideoArea({}, fromElsewhere)).toBe('uploadedVideo');
  expect(getVideoArea({ activeVideoId: null }, undefined)).toBe('nobody');
});

test('slides are missing until their stream comes or is announced', () => {
  expect(areSlidesMissing(user(1), [1], null)).toBe(true);
  expect(areSlidesMissing(user(1), [1], true)).toBe(false);
  expect(areSlidesMissing(user(1), [1, SLIDES + 1], false)).toBe(false);
  // Guests are not expected to bring slides, so none are missing.
  expect(areSlidesMissing(user(1, { role: 'speaker' }), [1], null)).toBe(false);
  expect(areSlidesMissing(undefined, [], null)).toBe(false);
});

test('of a video that plays twice only one is heard', () => {
  const video = (uid: number) => ({ id: 'a', videoUrl: '', playersInfo: [{ player: { uid } }] });
  // The camera's number is the session id plus its prefix: 640 + 40000000. The plain string in the
  // list is passed over, and a player numbered 50000640 does not silence anything.
  const session = { id: 640, activeVideoId: 'a', videoUrls: ['b', video(40_000_640)] };
  expect(isUploadedVideoMuted(session)).toBe(true);
  expect(isUploadedVideoMuted({ ...session, activeVideoId: null })).toBe(false);
  expect(isUploadedVideoMuted({ ...session, videoUrls: [video(50_000_640)] })).toBe(false);
});
