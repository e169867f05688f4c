type Size = { width: number; height: number };

/** The largest frame of that shape with some room around it. */
export function cropFrame(box: Size, shape: Size): Size {
  const room = { width: box.width - 32, height: box.height - 32 };
  const scale = Math.min(room.width / shape.width, room.height / shape.height);
  return { width: shape.width * scale, height: shape.height * scale };
}
