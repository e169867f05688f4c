/** As fractions of the plan. */
export type Box = { left: number; top: number; width: number; height: number };

export type FloorKind = 'rooms' | 'stands';

export const HALL: Box = { left: 0.04, top: 0.06, width: 0.92, height: 0.88 };

const cells = (area: Box, columns: number, rows: number): Box[] =>
  Array.from({ length: columns * rows }, (_, index) => ({
    left: area.left + ((index % columns) * area.width) / columns,
    top: area.top + (Math.floor(index / columns) * area.height) / rows,
    width: area.width / columns,
    height: area.height / rows,
  }));

const part = (top: number, height: number): Box => ({
  ...HALL,
  top: HALL.top + top * HALL.height,
  height: height * HALL.height,
});

/** Where the rooms or stands of a floor are, and its desks, cloakrooms and the like. */
export function floorLayout(kind: FloorKind, count: number, facilities: number) {
  if (kind === 'stands') {
    const columns = Math.max(1, Math.ceil(Math.sqrt(count * 1.6)));
    return {
      places: cells(part(0, 0.82), columns, Math.ceil(count / columns)).slice(0, count),
      facilities: cells(part(0.84, 0.16), facilities, 1),
    };
  }
  // Rooms lie on both sides of a corridor.
  const columns = Math.max(1, Math.ceil(count / 2));
  const sides = [part(0, 0.4), part(0.6, 0.4)].flatMap((side) => cells(side, columns, 1));
  return { places: sides.slice(0, count), facilities: cells(part(0.4, 0.2), facilities, 1) };
}

/** The middle of a box, as a place's position. */
export const middleOf = ({ left, top, width, height }: Box) => ({
  positionX: Math.round((left + width / 2) * 1e4) / 1e4,
  positionY: Math.round((top + height / 2) * 1e4) / 1e4,
});
