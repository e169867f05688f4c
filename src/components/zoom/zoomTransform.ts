export type Point = { x: number; y: number };
export type Size = { width: number; height: number };

/** How content lies in its frame: enlarged by `zoom`, its upper left corner at `x` and `y`. */
export type Transform = Point & { zoom: number };

const boundSide = (at: number, content: number, frame: number) =>
  content <= frame ? (frame - content) / 2 : Math.min(0, Math.max(frame - content, at));

/** Content larger than its frame leaves none of it empty; smaller content stands in the middle. */
export const bound = ({ zoom, x, y }: Transform, content: Size, frame: Size): Transform => ({
  zoom,
  x: boundSide(x, content.width * zoom, frame.width),
  y: boundSide(y, content.height * zoom, frame.height),
});

/** What lies under the point of the frame stays there. */
export const zoomAround = (from: Transform, zoom: number, { x, y }: Point): Transform => ({
  zoom,
  x: x - ((x - from.x) * zoom) / from.zoom,
  y: y - ((y - from.y) * zoom) / from.zoom,
});

export const middleOf = (points: readonly Point[]): Point => ({
  x: points.reduce((sum, { x }) => sum + x, 0) / points.length,
  y: points.reduce((sum, { y }) => sum + y, 0) / points.length,
});

/** What two fingers do to the content: they keep holding the same two points of it. */
export function follow(from: Transform, before: Point[], after: Point[], maxZoom: number) {
  const [start, end] = [middleOf(before), middleOf(after)];
  const moved = { ...from, x: from.x + end.x - start.x, y: from.y + end.y - start.y };
  if (before.length < 2) return moved;
  const spread = ([a, b]: Point[]) => Math.max(1, Math.hypot(a!.x - b!.x, a!.y - b!.y));
  const zoom = (from.zoom * spread(after)) / spread(before);
  return zoomAround(moved, Math.min(maxZoom, Math.max(1, zoom)), end);
}
