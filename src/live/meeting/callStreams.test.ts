/*
 * Folds lists of actions through callReducer, starting from NOBODY, and checks which stream ends
 * up on the screen and whether it counts as dark. The cases use one member with a camera stream
 * and a slides stream, and move from joining through frames and mutes to leaving.
 */
import { callReducer, NOBODY, type CallAction } from './callStreams';

const CAMERA = 4712;
/**
 * Has to be at least LIVE_STREAM_SLIDES: with a smaller number isCamera would take it for a
 * camera, and muting it would report a dark picture.
 */
const SLIDES = 10_004_712;

const join = (uid: number) => ({ type: 'USER_JOINED', uid }) as const;
const leave = (uid: number) => ({ type: 'USER_OFFLINE', uid }) as const;
const video = (uid: number, muted: boolean) =>
  ({ type: 'REMOTE_USER_TOGGLED_VIDEO', uid, muted }) as const;
const frame = (uid: number) => ({ type: 'FIRST_FRAME', uid }) as const;

const CASES: [what: string, actions: CallAction[], active: number | undefined, isDark: boolean][] =
  [
    ['waits for the first picture of slides', [join(CAMERA), join(SLIDES)], CAMERA, false],
    ['shows slides', [join(CAMERA), join(SLIDES), frame(SLIDES)], SLIDES, false],
    [
      'goes back to the camera when slides end',
      [join(CAMERA), join(SLIDES), frame(SLIDES), video(SLIDES, true)],
      CAMERA,
      false,
    ],
    [
      'goes back to the camera when slides are gone',
      [join(CAMERA), join(SLIDES), frame(SLIDES), leave(SLIDES)],
      CAMERA,
      false,
    ],
    ['is dark without a camera', [join(CAMERA), video(CAMERA, true)], CAMERA, true],
    [
      'is light again with it',
      [join(CAMERA), video(CAMERA, true), video(CAMERA, false)],
      CAMERA,
      false,
    ],
    [
      'is empty when all are gone',
      [join(CAMERA), video(CAMERA, true), leave(CAMERA)],
      undefined,
      false,
    ],
    [
      'forgets what was off when they come back',
      [join(CAMERA), video(CAMERA, true), leave(CAMERA), join(CAMERA)],
      CAMERA,
      false,
    ],
  ];

test.each(CASES)('the picture %s', (_, actions, activeUid, remoteUserMutedVideo) => {
  // toMatchObject compares just these two fields, so the list of uids and the audio flag may
  // differ without failing a case.
  expect(actions.reduce(callReducer, NOBODY)).toMatchObject({ activeUid, remoteUserMutedVideo });
});
