/*
 * Makes camera, slide and microphone tracks without any hardware. Pictures are drawn on a canvas
 * that is never put on the page, and its capture stream supplies the track; sound comes from
 * oscillators. Each drawing depends on the clock alone, so a painter keeps no state between
 * frames.
 */
import type { Devices } from '../../src/platform/video/browser/devices';

const COLORS = ['#12474d', '#a34a28', '#2b5d8a', '#4d6b4f'];

type Draw = (brush: CanvasRenderingContext2D, seconds: number) => void;

/** A picture that is painted again and again until nobody takes it any more. */
function paint(width: number, height: number, perSecond: number, draw: Draw): MediaStreamTrack {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const brush = canvas.getContext('2d')!;
  const [track] = canvas.captureStream(perSecond).getVideoTracks();
  const paintAgain = () => {
    draw(brush, performance.now() / 1000);
    // Stopping a track fires no "ended" event, so its state is looked at after each painting;
    // otherwise the timer would run on for good.
    if (track!.readyState === 'ended') clearInterval(timer);
  };
  const timer = setInterval(paintAgain, 1000 / perSecond);
  // Paints at once, so that slides at 5 a second don't start with 200 ms of nothing.
  paintAgain();
  return track!;
}

/**
 * Uses the fill colour that the caller has set. Text wider than the canvas less 40 pixels is
 * squeezed, not cut.
 */
function write(brush: CanvasRenderingContext2D, text: string, size: number, y: number) {
  brush.font = `600 ${size}px system-ui, sans-serif`;
  brush.textAlign = 'center';
  brush.fillText(text, brush.canvas.width / 2, y, brush.canvas.width - 40);
}

/** Waves roll by below the speaker's name. */
const drawSpeaker =
  (name: string, color: string): Draw =>
  (brush, seconds) => {
    const { width, height } = brush.canvas;
    brush.fillStyle = color;
    brush.fillRect(0, 0, width, height);
    brush.fillStyle = 'rgba(255,255,255,0.25)';
    for (let x = 0; x < width; x += 8) {
      // Two sines of different length and direction, together at most 32 pixels up or down: on a
      // picture 360 high the crest stays between 238 and 302.
      const wave = Math.sin(x / 60 + seconds * 2) * 24 + Math.sin(x / 23 - seconds) * 8;
      brush.fillRect(x, height * 0.75 + wave, 7, height);
    }
    brush.fillStyle = '#fff';
    write(brush, name, 40, height * 0.4);
    write(brush, new Date().toLocaleTimeString(), 24, height * 0.55);
  };

/** Another slide every ten seconds. */
export const openSlides = (title: string): Promise<MediaStreamTrack> => {
  const draw: Draw = (brush, seconds) => {
    const { width, height } = brush.canvas;
    // Runs from 0 to 8: at 94 seconds, 9 % 9 is 0, and "Slide 1" is back.
    const number = Math.floor(seconds / 10) % 9;
    brush.fillStyle = '#fff';
    brush.fillRect(0, 0, width, height);
    brush.fillStyle = COLORS[number % COLORS.length]!;
    // A bar along the top shows the time spent on this slide: 34 seconds in, it is 0.4 of the
    // width.
    brush.fillRect(0, 0, width * ((seconds % 10) / 10), 12);
    write(brush, title, 48, height * 0.25);
    for (let bar = 0; bar < 7; bar += 1) {
      // Depends on the slide's number and not on the seconds, so the chart stands still until the
      // next slide. Bars take 15 to 50 per cent of the height.
      const tall = (0.15 + 0.35 * Math.abs(Math.sin(bar * 1.7 + number))) * height;
      brush.fillRect(width * (0.15 + bar * 0.1), height * 0.85 - tall, width * 0.07, tall);
    }
    write(brush, `Slide ${number + 1}`, 28, height * 0.95);
  };
  return Promise.resolve(paint(1280, 720, 5, draw));
};

/** Two low notes that come and go. */
async function hum(): Promise<MediaStreamTrack> {
  const context = new AudioContext();
  const volume = new GainNode(context, { gain: 0.06 });
  const sway = new OscillatorNode(context, { frequency: 0.4 });
  // A node connected to a gain parameter is added to its value: the volume sways between 0.03 and
  // 0.09, once in 2.5 seconds.
  sway.connect(new GainNode(context, { gain: 0.03 })).connect(volume.gain);
  const target = context.createMediaStreamDestination();
  volume.connect(target);
  for (const frequency of [220, 330]) {
    const note = new OscillatorNode(context, { frequency });
    note.connect(volume);
    note.start();
  }
  sway.start();
  // Browsers may start an audio context suspended until the user has acted; without this the track
  // could stay silent.
  await context.resume();
  return target.stream.getAudioTracks()[0]!;
}

/** What a speaker without camera and microphone is seen and heard with. */
export const drawnDevices = (name: string, number: number): Devices => ({
  openCamera: async () => paint(640, 360, 15, drawSpeaker(name, COLORS[number % COLORS.length]!)),
  openMicrophone: hum,
});
