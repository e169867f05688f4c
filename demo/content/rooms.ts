import type { Context } from './context.ts';
import { pictureId } from './pictureList.ts';
import type { Slot } from './slots.ts';

const BUILT_IN = { virtualSession: 'virtual', virtualSessionType: 'Built-in virtual room' };
const STAGE = { ...BUILT_IN, roomType: 'moderated' };
const TABLE = { ...BUILT_IN, roomType: 'roundTable' };

/** One virtual room for each way in which a session can have one; `says` is its second line. */
const SESSION_ROOMS = {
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
const OF_SESSIONS = Object.keys(SESSION_ROOMS) as (keyof typeof SESSION_ROOMS)[];

/** The types of workshops and keynotes say who may come in. */
const ROOMS = {
  ...SESSION_ROOMS,
  membersStage: { says: 'Online for members', params: STAGE },
  greatHall: {
    says: 'Streamed from the Great Hall',
    params: { virtualSession: 'virtual', backgroundType: 'image' },
  },
};
export type Room = keyof typeof ROOMS;

/** Ten of forty sessions in a row: even the smallest event has each kind. */
export function roomOf({ kind, number }: Slot): Room | undefined {
  if (kind === 'session') return OF_SESSIONS[number % 40];
  if (kind === 'workshop') return 'membersStage';
  return kind === 'keynote' ? 'greatHall' : undefined;
}

/** Below the video of what many watch; it leads to a sponsor. */
const bannerOf = (context: Context) => ({
  virtualBannerType: 'image',
  virtualBannerImage: pictureId(context, 'strip-stand'),
  virtualBannerLinkPageType: 'object',
  virtualBannerLinkPageName: context.id('institution', 1),
});

function addressesOf(room: Room, context: Context): Record<string, unknown> {
  const files = `${context.server}/files`;
  const recording = {
    onDemandLink: `${files}/camera.mp4`,
    onDemandLinkScreen: `${files}/slides.mp4`,
  };
  const link = `${files}/channel.html?name=TOKEN_BRADU_USERNAME&mail=TOKEN_BRADU_EMAIL`;
  if (room === 'recording') return { ...recording, ...bannerOf(context) };
  if (room === 'stage') return bannerOf(context);
  if (room === 'channel') return { onDemandExternalLink: `${files}/channel.html` };
  if (room === 'greatHall') {
    const backgroundImage = pictureId(context, 'banner-keynote');
    return { virtualSessionExternalLink: `${files}/channel.html`, backgroundImage };
  }
  return room === 'elsewhere' ? { isExternalLink: true, externalLink: link } : {};
}

/** What a session says about its virtual room; nothing for one without. */
export function roomData(context: Context, slot: Slot) {
  const room = roomOf(slot);
  if (!room) return undefined;
  const { says, params } = ROOMS[room];
  return { subNameDetail: says, params: { ...params, ...addressesOf(room, context) } };
}
