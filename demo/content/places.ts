/*
 * Lays out the building: rooms on floors of ten, then one exhibition floor with the stands, and
 * the same facilities on each floor. Places are numbered with the rooms first and the stands after
 * them; facilities and floors have numberings of their own. Positions and drawings both come from
 * floorLayout with the same kind and counts, which keeps a place on its box in the picture.
 * floorPicture writes kind, count and floor into the file name, the three values that floorDrawing
 * takes.
 */
import { listOf } from './random.ts';
import type { Context } from './context.ts';
import { floorLayout, middleOf } from './floorLayout.ts';
import { typeId, type TypeName } from './types.ts';

/**
 * Room 0 is the Great Hall and room n takes bird n - 1, so these forty names last for 41 rooms.
 */
const BIRDS = listOf(`
  Tern; Plover; Heron; Avocet; Curlew; Gannet; Puffin; Petrel; Dunlin; Sanderling; Kittiwake;
  Turnstone; Redshank; Shelduck; Fulmar; Skua; Eider; Whimbrel; Godwit; Knot; Oystercatcher;
  Guillemot; Razorbill; Shearwater; Cormorant; Merganser; Scoter; Lapwing; Egret; Spoonbill;
  Stilt; Noddy; Booby; Albatross; Osprey; Gull; Wagtail; Pipit; Dipper; Kingfisher
`);

const ROOMS_ON_FLOOR = 10;

export const roomName = (index: number) =>
  index === 0 ? 'Great Hall' : `${BIRDS[index - 1]} Room`;
/**
 * Twenty stands share a letter: index 0 is A1, 19 is A20 and 20 is B1.
 */
export const standName = (index: number) =>
  `Stand ${String.fromCharCode(65 + Math.floor(index / 20))}${(index % 20) + 1}`;

/**
 * 12 rooms take 2 floors; floorCount is then 3, and floor 2 is the exhibition.
 */
export const roomFloors = (context: Context) => Math.ceil(context.plan.rooms / ROOMS_ON_FLOOR);
export const floorCount = (context: Context) => roomFloors(context) + 1;

/** How many places lie on a floor: the last floor is the exhibition. */
export function placesOnFloor(context: Context, floor: number): number {
  if (floor === roomFloors(context)) return context.plan.otherPlaces;
  // The last floor of rooms may be partly filled: with 12 rooms, floor 1 holds 12 - 10 = 2.
  return Math.min(ROOMS_ON_FLOOR, context.plan.rooms - floor * ROOMS_ON_FLOOR);
}

/** What every floor has beside its rooms or stands; the last two have nothing to tell. */
const FACILITIES: [name: string, type: TypeName, description?: string][] = [
  ['Help desk', 'facility', '<p>Open from <b>8:00</b> to 18:00. Lost badges are found here.</p>'],
  ['Cloakroom', 'facility', '<p>Free, guarded until the last talk has ended.</p>'],
  ['First aid', 'facility', '<p>Call 112 in an emergency, then the help desk.</p>'],
  [
    'Coffee bar',
    'facility',
    '<p>Free with your badge in the breaks.</p><ul><li>Oat milk</li><li>Tea</li><li>Fruit</li></ul>',
  ],
  ['Quiet room', 'facility', '<p>No calls, no talks, no shoes.</p>'],
  ['Lockers', 'facility'],
  ['Stairs', 'passage'],
];

/**
 * A facility's index is floor × 7 + its position in FACILITIES; facilityData takes it apart again.
 */
export const facilityCount = (context: Context) => floorCount(context) * FACILITIES.length;

const kindOf = (context: Context, floor: number) =>
  floor === roomFloors(context) ? 'stands' : 'rooms';

const layoutOf = (context: Context, floor: number) =>
  floorLayout(kindOf(context, floor), placesOnFloor(context, floor), FACILITIES.length);

/** The picture of a floor: its name says what is on it. */
export const floorPicture = (context: Context, floor: number) =>
  `floor-${kindOf(context, floor)}-${placesOnFloor(context, floor)}-${floor}.png`;

/** Nothing for a name that `floorPicture` does not give. */
export function floorDrawing(kind: string, count: number, floor: number) {
  // The range is negated as a whole so that a count of NaN is refused too, since comparisons with
  // NaN are false.
  if ((kind !== 'rooms' && kind !== 'stands') || !(count > 0 && count <= 400)) return undefined;
  // Index 2 on floor 1 is room 12, 'Turnstone Room', and is labelled 'Turnstone'. Stands get no
  // label.
  const nameOf = (index: number) =>
    kind === 'rooms' ? roomName(floor * ROOMS_ON_FLOOR + index).replace(/ Room$/, '') : '';
  const { places, facilities } = floorLayout(kind, count, FACILITIES.length);
  return { places: places.map((box, index) => ({ box, name: nameOf(index) })), facilities };
}

export function placeData(context: Context, index: number): Record<string, unknown> {
  const { rooms } = context.plan;
  const isRoom = index < rooms;
  const floor = isRoom ? Math.floor(index / ROOMS_ON_FLOOR) : roomFloors(context);
  // With 12 rooms, index 15 is stand 3: 'Stand A4' on floor 2, held by institution 3. The zeros in
  // orderingName make text sort like numbers, '0009' before '0010'.
  const onFloor = isRoom ? index % ROOMS_ON_FLOOR : index - rooms;
  return {
    event: context.event.id,
    name: isRoom ? roomName(index) : standName(index - rooms),
    orderingName: String(index).padStart(4, '0'),
    type: typeId(context, isRoom ? 'room' : 'stand'),
    floorplan: context.id('floor', floor),
    ...middleOf(layoutOf(context, floor).places[onFloor]),
    ...(!isRoom && { exhibitorId: context.id('institution', index - rooms) }),
    params: { description: isRoom ? '<p>Step-free access, hearing loop at the front.</p>' : '' },
  };
}

export function facilityData(context: Context, index: number): Record<string, unknown> {
  const floor = Math.floor(index / FACILITIES.length);
  const onFloor = index % FACILITIES.length;
  const [name, type, description = ''] = FACILITIES[onFloor];
  return {
    event: context.event.id,
    name,
    // Some have no order of their own.
    orderingName: null,
    type: typeId(context, type),
    floorplan: context.id('floor', floor),
    ...middleOf(layoutOf(context, floor).facilities[onFloor]),
    params: { description },
  };
}

export function floorData(context: Context, index: number): Record<string, unknown> {
  // The 100 in the picture id below has to equal FLOORS_FROM in pictureList.ts, which itself
  // imports from this module.
  const isExhibition = index === roomFloors(context);
  return {
    event: context.event.id,
    name: isExhibition ? 'Exhibition' : `Level ${index + 1}`,
    orderingName: String(index),
    image: context.id('picture', 100 + index),
    type: typeId(context, 'floor'),
  };
}
