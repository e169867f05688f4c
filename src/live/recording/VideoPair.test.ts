/*
 * Drives a VideoPair with two fake players whose orders stay pending until the test answers them.
 * This makes visible what happens when reports come in while the rear player is still busy.
 */
import type { VideoControl } from '../../platform/media/recordedVideoTypes';
import { VideoPair, type Recording } from './VideoPair';

/** Notes what it is told, and does it when `answer` is called. */
function fakePlayer() {
  const orders: string[] = [];
  const waiting: (() => void)[] = [];
  const setStatusAsync: VideoControl['setStatusAsync'] = ({ shouldPlay, positionMillis }) => {
    orders.push(`${shouldPlay ? 'play' : 'stop'} at ${positionMillis}`);
    return new Promise<void>((resolve) => waiting.push(resolve));
  };
  // Completes the oldest pending order, then waits a tick so that the code after the pair's await
  // can run.
  const answer = async () => {
    waiting.shift()?.();
    await new Promise(process.nextTick);
  };
  return { setStatusAsync, orders, answer };
}

function open() {
  const pair = new VideoPair();
  const players = { slides: fakePlayer(), camera: fakePlayer() };
  pair.connect('slides', players.slides);
  pair.connect('camera', players.camera);
  const report = (recording: Recording, isPlaying: boolean, positionMillis: number) =>
    void pair.follow(recording, { isPlaying, positionMillis, didJustFinish: false });
  return { pair, report, ...players };
}

// Reports that repeat the rear player's state give no order: the stop at 7000 goes out, the one at
// 60000 does not. After the switch the slides are behind, so their own stop at 62000 is ignored
// and the camera's at 63000 reaches them.
test('the recording behind starts and stops with the one in front, whichever that is', async () => {
  const { pair, report, slides, camera } = open();
  report('slides', true, 0);
  await camera.answer();
  report('camera', true, 0);
  report('slides', true, 5000);
  report('slides', false, 7000);
  await camera.answer();
  report('slides', false, 60_000);
  expect(camera.orders).toEqual(['play at 0', 'stop at 7000']);

  report('slides', true, 60_000);
  await camera.answer();
  pair.bringToFront('camera');
  report('slides', false, 62_000);
  report('camera', false, 63_000);
  await slides.answer();
  expect(camera.orders.slice(2)).toEqual(['play at 60000']);
  expect(slides.orders).toEqual(['stop at 63000']);
});

test('a recording that was still starting when the front one stopped does not play on', async () => {
  const { report, camera } = open();
  report('slides', true, 0);
  // The rear one does not count as playing yet, so this stop gives no order at once; it is kept as
  // the newest status and sent after the answer.
  report('slides', false, 800);
  await camera.answer();
  expect(camera.orders).toEqual(['play at 0', 'stop at 800']);
});
