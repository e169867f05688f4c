import { engineCases } from '../../src/platform/video/engineCases';
import { videoClient } from '../../src/platform/video/videoClient.web';

const devices = navigator.mediaDevices;
const streams: Promise<MediaStream>[] = [];
const open = devices.getUserMedia.bind(devices);
devices.getUserMedia = (wanted) => {
  const stream = open(wanted);
  streams.push(stream);
  return stream;
};

/** Cameras that are still on, also those that opened after their engine had ended. */
async function countCameras() {
  const opened = await Promise.all(streams);
  return opened.filter((stream) => stream.active).length;
}

/** Runs every case; `signalsUrl` chooses the client without a service. */
async function runCases(signalsUrl?: string) {
  const answers = [];
  for (const { name, run, gives } of engineCases) {
    const answer = await run(() => videoClient.createEngine('no account', signalsUrl));
    answers.push({ name, answer: [answer, await countCameras()], expected: [gives, 0] });
  }
  return { answers, opened: streams.length };
}

export type RunCases = typeof runCases;
Object.assign(globalThis, { runCases });
