/*
 * Runs the sampling hook on a fake clock against a stub store, which notes each saved sample as
 * seconds since a fixed start. The tests move the clock on and compare the noted seconds.
 */
import { act, renderHook } from '@testing-library/react-native';
import { connectSampleStore } from '../../app/analytics/samples';
import { useRecordingSample } from './useRecordingSample';

const start = new Date('2027-03-04T10:00:00Z').getTime();
let seconds: number[] = [];

beforeEach(() => {
  jest.useFakeTimers({ now: start });
  seconds = [];
  connectSampleStore({
    getOwnerId: async () => '12',
    save: async ({ timestamp }) => void seconds.push((Number(timestamp) - start) / 1000),
    getAll: async () => [],
    remove: async () => undefined,
  });
});
afterEach(() => jest.useRealTimers());

const listen = (playing: boolean) =>
  renderHook(useRecordingSample, {
    initialProps: { playing, url: 'talk.mp3', timeslotId: '7', sampleName: 'viewAudioRecording' },
  });
/**
 * The async advance also lets promises settle, so that a save behind awaited calls is noted before
 * the check.
 */
const pass = (time: number) => act(async () => void (await jest.advanceTimersByTimeAsync(time)));

test('samples after 3 seconds and each minute of playing without a break', async () => {
  await listen(true);
  await pass(130_000);
  expect(seconds).toEqual([3, 60, 120]);
});

test('a pause starts the count anew', async () => {
  const { rerender } = await listen(true);
  const recording = { url: 'talk.mp3', timeslotId: '7', sampleName: 'viewAudioRecording' };
  await pass(2000);
  await rerender({ ...recording, playing: false });
  await pass(60_000);
  expect(seconds).toEqual([]);
  await rerender({ ...recording, playing: true });
  await pass(4000);
  // Playing resumes at 2 + 60 = 62 seconds, so the first sample falls at 65; the 2 seconds before
  // the pause don't count.
  expect(seconds).toEqual([65]);
});
