/*
 * Numbers the pictures of an event and describes them with a tag, an offline flag and a file name.
 * One index covers two ranges, the named pictures from 0 and the floor plans from FLOORS_FROM,
 * with unused numbers between them. Whoever counts up to pictureCount must leave out the indexes
 * that isPicture refuses before asking pictureData. Portraits and logos have indexes of their own
 * and share a fixed stock of files.
 */
import type { Context } from './context.ts';
import { floorCount, floorPicture } from './places.ts';
import { mix } from './random.ts';

/** The event's own pictures by name, with their first tag and whether they are kept offline. */
const PICTURES = {
  cover: ['homeCover', true],
  'intro-welcome': ['intro', true],
  'intro-save': ['intro', true],
  'intro-meet': ['intro', true],
  'slide-watch': ['carrousel', true],
  'slide-boat': ['carrousel', true],
  'banner-keynote': ['banners', true],
  'banner-watch': ['banners', true],
  'banner-stand': ['banners', true],
  'sponsor-ship': ['sponsor', true],
  'sponsor-buoy': ['sponsor', true],
  'sponsor-chart': ['sponsor', true],
  'photo-harbour': ['general', true],
  'photo-marsh': ['general', false],
  'menu-people': ['general', true],
  'menu-sessions': ['general', true],
  'menu-topics': ['general', true],
  'menu-stands': ['general', true],
  'menu-map': ['general', true],
  'menu-info': ['general', true],
  'menu-lock': ['general', true],
  'menu-link': ['general', true],
  'menu-star': ['general', true],
  'strip-stand': ['banners', false],
} satisfies Record<string, [string, boolean]>;

export type PictureName = keyof typeof PICTURES;
/**
 * The position is the picture's index, so a new picture goes at the end of PICTURES. More than 100
 * names would run into the floors.
 */
export const PICTURE_NAMES = Object.keys(PICTURES) as PictureName[];

/** Pictures of the floors stand behind a gap, so that a new picture moves none. */
export const FLOORS_FROM = 100;

export const pictureId = (context: Context, name: PictureName) =>
  context.id('picture', PICTURE_NAMES.indexOf(name));

/**
 * Includes the gap: with 3 floors this is 103, although 24 to 99 are no pictures.
 */
export const pictureCount = (context: Context) => FLOORS_FROM + floorCount(context);
export const isPicture = (index: number) => index < PICTURE_NAMES.length || index >= FLOORS_FROM;

function image(context: Context, name: string, file: string, tag: string, offline: boolean) {
  const resources = [{ devices: ['android_xhdpi_port', 'iphone_retina_port'], file }];
  return { event: context.event.id, name, tags: [tag], offline, resources };
}

export function pictureData(context: Context, index: number): Record<string, unknown> {
  if (index >= FLOORS_FROM) {
    // Index 102 is floor 2, which is named 'Floor 3'.
    const floor = index - FLOORS_FROM;
    return image(context, `Floor ${floor + 1}`, floorPicture(context, floor), 'floorplan', true);
  }
  const name = PICTURE_NAMES[index];
  const [tag, offline] = PICTURES[name];
  // Menu icons have the same file in all events, the others one for each seed: with seed 7,
  // menu-map.png but cover-7.png.
  const file = name.startsWith('menu-') ? `${name}.png` : `${name}-${context.seed}.png`;
  return image(context, name, file, tag as string, offline as boolean);
}

const PORTRAITS = 96;
const LOGOS = 120;

/** Portraits are shared by several people of a big event. */
export const portraitFile = (seed: number, index: number) =>
  `portrait-${mix(seed, index) % PORTRAITS}.png`;

export const portraitData = (context: Context, index: number) =>
  image(context, 'Portrait', portraitFile(context.seed, index), 'persons', false);

export const logoData = (context: Context, index: number) =>
  image(context, 'Logo', `logo-${mix(context.seed, index, 3) % LOGOS}.png`, 'institutions', false);
