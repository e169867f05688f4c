import type { Context } from './context.ts';
import type { Slot } from './slots.ts';

const BUILT_IN = { virtualSession: 'virtual', virtualSessionType: 'Built-in virtual room' };
const STAGE = { ...BUILT_IN, roomType: 'moderated' };
const TABLE = { ...BUILT_IN, roomType: 'roundTable' };

/** One virtual room for each way in which a session can have one; `says` is its second line. */
const ROOMS = {
  stage: { says: 'Live online', params: { ...STAGE, backgroundType: 'hostedVideo' } },
  closedStage: { says: 'The online room is closed', params: STAGE },
  table: { says: 'Online round table', params: TABLE },
  fullTable: { says: 'Online round table, all seats taken', params: TABLE },
  // Inés Moreau is in these two already, on another device.
  ownStage: { says: 'Live online with the board', params: STAGE },
  ownTable: { says: 'Online round table with the board', params: TABLE },
  recording: { says: 'Recorded', params: { virtualSession: 'on-demand' } },
  channel: { says: 'Recorded, on our channel', params: { virtualSession: 'on-demand' } },
  elsewhere: { says: 'Online, outside this app', params: { virtualSession: 'virtual' } },
  planned: { says: 'Online, room to be announced', params: { virtualSession: 'virtual' } },
};
export type Room = keyof typeof ROOMS;

const NAMES = Object.keys(ROOMS) as Room[];

/** Ten of forty sessions in a row: even the smallest event has each kind. */
export const roomOf = ({ kind, number }: Slot): Room | undefined =>
  kind === 'session' ? NAMES[number % 40] : undefined;

const addressesOf = (room: Room, files: string): Record<string, unknown> => {
  const recording = {
    onDemandLink: `${files}/camera.mp4`,
    onDemandLinkScreen: `${files}/slides.mp4`,
  };
  const link = `${files}/channel.html?name=TOKEN_BRADU_USERNAME&mail=TOKEN_BRADU_EMAIL`;
  if (room === 'recording') return recording;
  if (room === 'channel') return { onDemandExternalLink: `${files}/channel.html` };
  return room === 'elsewhere' ? { isExternalLink: true, externalLink: link } : {};
};

/** What a session says about its virtual room; nothing for one without. */
export function roomData({ server }: Context, slot: Slot) {
  const room = roomOf(slot);
  if (!room) return undefined;
  const { says, params } = ROOMS[room];
  return { subNameDetail: says, params: { ...params, ...addressesOf(room, `${server}/files`) } };
}
