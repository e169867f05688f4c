// Runs on the moderator's page, with the app's own video client.
import { BrowserEngine } from '../../src/platform/video/browser/BrowserEngine';
import type { OpenChannel } from '../../src/platform/video/browser/browserChannel';
import { ownDevices, type Devices } from '../../src/platform/video/browser/devices';
import { PeerChannel } from '../../src/platform/video/browser/PeerChannel';
import { shownStreams } from '../../src/platform/video/browser/shownStreams';
import { drawnDevices, openSlides } from './drawnStage';

/** As the page brings them along. */
type Person = { userId: number; name: string; tokens: { camera: string; slides: string } };

/**
 * Slides join the same channel as a second user: person 42 sends them as 10000042. User ids must
 * stay below this number to keep the two apart.
 */
const SLIDES = 10_000_000;
const openChannel: OpenChannel = (options) => new PeerChannel(`${location.origin}/video`, options);

const part = document.getElementById('onStage')!;
const { channel, people, title } = JSON.parse(part.dataset.stage!) as {
  channel: string;
  title: string;
  people: Person[];
};
const find = <Found extends HTMLElement>(name: string) =>
  part.querySelector<Found>(`[data-name="${name}"]`)!;
const buttons = {
  join: find<HTMLButtonElement>('join'),
  sound: find<HTMLButtonElement>('sound'),
  picture: find<HTMLButtonElement>('picture'),
  slides: find<HTMLButtonElement>('slides'),
};
const message = find('message');

const others = find('others');
const online = new Set<number>();

/**
 * Also tells whether this person is on stage: tellSpeaker, draw and the join button all go by it.
 */
let camera: BrowserEngine | undefined;
let slides: BrowserEngine | undefined;

const personNow = () => people[find<HTMLSelectElement>('person').selectedIndex]!;
/**
 * The attribute is the only record of a button's state; nothing else remembers it.
 */
const isOn = (button: HTMLButtonElement) => button.getAttribute('aria-pressed') === 'true';
const press = (button: HTMLButtonElement, on: boolean) =>
  button.setAttribute('aria-pressed', String(on));

/**
 * URLSearchParams turns the values into text, so true goes out as "true". A refusal by status
 * doesn't reject, only a failed connection does.
 */
const tell = (action: string, fields: Record<string, unknown>) =>
  fetch(action, { method: 'POST', body: new URLSearchParams(fields as Record<string, string>) });

/** The platform tells the members who is on stage and how. */
const tellSpeaker = () =>
  tell('speaker', {
    userId: personNow().userId,
    isVideoOn: !!camera && isOn(buttons.picture),
    isMicrophoneOn: !!camera && isOn(buttons.sound),
    isActive: !!camera,
  });

/** Shows what the others see. */
const watched = ({ openCamera, openMicrophone }: Devices): Devices => ({
  openMicrophone,
  async openCamera(picture) {
    const track = await openCamera(picture);
    // The same track is shown here and sent, so the preview opens no second camera.
    find<HTMLVideoElement>('own').srcObject = new MediaStream([track]);
    return track;
  },
});

async function join() {
  const { userId, name, tokens } = personNow();
  const isDrawn = find<HTMLSelectElement>('source').value === 'drawn';
  const engine = new BrowserEngine(
    openChannel,
    watched(isDrawn ? drawnDevices(name, userId) : ownDevices),
  );
  // Set before the first wait: if a later step fails, leave finds the engine here and destroys it.
  camera = engine;
  // The person's own slides come in as another user and are left out. Nothing is drawn yet; that
  // happens when shownStreams reports a change.
  engine.on('UserJoined', (uid) => uid !== userId + SLIDES && online.add(uid));
  engine.on('UserOffline', (uid) => {
    online.delete(uid);
    drawOthers();
  });
  engine.on('ChannelLost', () => void leave('This person went on stage elsewhere.'));
  await engine.enableLocalVideo(true);
  // The buttons can be pressed before joining, so their state is applied first and nothing goes
  // out that was switched off.
  await engine.muteLocalVideoStream(!isOn(buttons.picture));
  await engine.muteLocalAudioStream(!isOn(buttons.sound));
  await engine.joinChannel(tokens.camera, channel, userId);
  await tellSpeaker();
}

async function shareSlides() {
  const { userId, tokens } = personNow();
  const engine = new BrowserEngine(openChannel, {
    ...ownDevices,
    // The slides take the place of the camera picture, so the engine sends them like any other
    // video.
    openCamera: () => openSlides(title),
  });
  slides = engine;
  // The voice already goes out with the camera's engine; a second one would double it.
  await engine.muteLocalAudioStream(true);
  // Their own sound comes with the camera.
  await engine.muteAllRemoteAudioStreams(true);
  await engine.enableLocalVideo(true);
  await engine.joinChannel(tokens.slides, channel, userId + SLIDES);
  await tell('slides', { publishing: true });
}

async function hideSlides() {
  const engine = slides;
  // Cleared before the wait, so that a second call finds nothing to destroy. The button is
  // released even when no slides were shown, as leave calls this in any case.
  slides = undefined;
  press(buttons.slides, false);
  if (!engine) return;
  await engine.destroy();
  await tell('slides', { publishing: false });
}

async function leave(why = '') {
  const engine = camera;
  // Must come before draw and tellSpeaker, which read it: the page shows "Go on stage" and the
  // platform is told that the speaker is inactive. The engine is kept aside to be destroyed.
  camera = undefined;
  online.clear();
  message.textContent = why;
  draw();
  await engine?.destroy();
  await tellSpeaker();
  await hideSlides();
}

function draw() {
  const isIn = !!camera;
  part.classList.toggle('isIn', isIn);
  buttons.join.textContent = isIn ? 'Leave' : 'Go on stage';
  for (const name of ['person', 'source']) find<HTMLSelectElement>(name).disabled = isIn;
  buttons.join.disabled = false;
  buttons.slides.disabled = !isIn;
}

/** One thing after the other; what fails is said. */
let last = Promise.resolve();
/**
 * Each tap is hung onto the promise of the one before, so two acts never overlap. Any failure,
 * even of a mute, takes the person off the stage with the error as message, and draw then frees
 * the join button again.
 */
const inTurn = (act: () => Promise<unknown>) => () => {
  // A second tap would take the first one back.
  buttons.join.disabled = true;
  last = last
    .then(async () => {
      message.textContent = '';
      await act();
    })
    .catch(async (error: Error) => {
      await leave(error.message);
    })
    .then(draw);
};

// Whether to leave or to join is decided when the turn comes, not at the tap, so an earlier act
// still waiting is taken into account.
buttons.join.onclick = inTurn(() => (camera ? leave() : join()));
buttons.sound.onclick = inTurn(async () => {
  // The button changes first, and the engine gets the opposite: pressed means on, hence muted is
  // false. Off stage only the button changes, and join reads it later.
  press(buttons.sound, !isOn(buttons.sound));
  await camera?.muteLocalAudioStream(!isOn(buttons.sound));
  if (camera) await tellSpeaker();
});
buttons.picture.onclick = inTurn(async () => {
  press(buttons.picture, !isOn(buttons.picture));
  await camera?.muteLocalVideoStream(!isOn(buttons.picture));
  if (camera) await tellSpeaker();
});
buttons.slides.onclick = inTurn(async () => {
  if (slides) return hideSlides();
  // Pressed before sharing begins; if that fails, leave calls hideSlides, which releases it.
  press(buttons.slides, true);
  return shareSlides();
});

/** Who else is on stage, or at the table. */
function drawOthers() {
  const videos = [...online].map((uid) => {
    // Elements already on the page are used again, so that a newcomer doesn't interrupt the videos
    // that are playing.
    const video = others.querySelector<HTMLVideoElement>(`#stream${uid}`) ?? create(uid);
    const stream = shownStreams.get(uid) ?? null;
    // Setting `srcObject` loads the video anew even with the same stream, which would make it
    // flicker.
    if (video.srcObject !== stream) video.srcObject = stream;
    return video;
  });
  others.replaceChildren(...videos);
}

const create = (uid: number) =>
  Object.assign(document.createElement('video'), {
    ...{ id: `stream${uid}`, muted: true, autoplay: true, playsInline: true },
  });

// Stands below `create`, which drawOthers needs and which can't be used before its line has run.
shownStreams.listen(drawOthers);
draw();
