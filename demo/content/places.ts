import { listOf } from './random.ts';
import type { Context } from './context.ts';
import { typeId } from './types.ts';

const BIRDS = listOf(`
  Tern; Plover; Heron; Avocet; Curlew; Gannet; Puffin; Petrel; Dunlin; Sanderling; Kittiwake;
  Turnstone; Redshank; Shelduck; Fulmar; Skua; Eider; Whimbrel; Godwit; Knot; Oystercatcher;
  Guillemot; Razorbill; Shearwater; Cormorant; Merganser; Scoter; Lapwing; Egret; Spoonbill;
  Stilt; Noddy; Booby; Albatross; Osprey; Gull; Wagtail; Pipit; Dipper; Kingfisher
`);

const ROOMS_ON_FLOOR = 10;

export const roomName = (index: number) =>
  index === 0 ? 'Great Hall' : `${BIRDS[index - 1]} Room`;
export const standName = (index: number) =>
  `Stand ${String.fromCharCode(65 + Math.floor(index / 20))}${(index % 20) + 1}`;

export const roomFloors = (context: Context) => Math.ceil(context.plan.rooms / ROOMS_ON_FLOOR);
export const floorCount = (context: Context) => roomFloors(context) + 1;

/** How many places lie on a floor: the last floor is the exhibition. */
export function placesOnFloor(context: Context, floor: number): number {
  if (floor === roomFloors(context)) return context.plan.otherPlaces;
  return Math.min(ROOMS_ON_FLOOR, context.plan.rooms - floor * ROOMS_ON_FLOOR);
}

/** Columns and rows in which a floor's places are drawn and pinned. */
export function gridOf(count: number) {
  const columns = Math.max(1, Math.ceil(Math.sqrt(count * 1.5)));
  return { columns, rows: Math.ceil(count / columns) };
}

/** The middle of a cell, as fractions of the plan that `floor` pictures draw. */
export function spotOf(index: number, count: number) {
  const { columns, rows } = gridOf(count);
  const x = 0.06 + (0.88 * ((index % columns) + 0.5)) / columns;
  const y = 0.08 + (0.84 * (Math.floor(index / columns) + 0.5)) / rows;
  return { x: Math.round(x * 1e4) / 1e4, y: Math.round(y * 1e4) / 1e4 };
}

export function placeData(context: Context, index: number): Record<string, unknown> {
  const { rooms } = context.plan;
  const isRoom = index < rooms;
  const floor = isRoom ? Math.floor(index / ROOMS_ON_FLOOR) : roomFloors(context);
  const onFloor = isRoom ? index % ROOMS_ON_FLOOR : index - rooms;
  const spot = spotOf(onFloor, placesOnFloor(context, floor));
  return {
    event: context.event.id,
    name: isRoom ? roomName(index) : standName(index - rooms),
    orderingName: String(index).padStart(4, '0'),
    type: typeId(context, isRoom ? 'room' : 'stand'),
    floorplan: context.id('floor', floor),
    positionX: spot.x,
    positionY: spot.y,
    ...(!isRoom && { exhibitorId: context.id('institution', index - rooms) }),
    params: { description: isRoom ? '<p>Step-free access, hearing loop at the front.</p>' : '' },
  };
}

export function floorData(context: Context, index: number): Record<string, unknown> {
  const isExhibition = index === roomFloors(context);
  return {
    event: context.event.id,
    name: isExhibition ? 'Exhibition' : `Level ${index + 1}`,
    orderingName: String(index),
    image: context.id('picture', 100 + index),
    type: typeId(context, 'floor'),
  };
}
