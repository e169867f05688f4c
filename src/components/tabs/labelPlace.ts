type Widths = Record<number, number>;

const widthBefore = (index: number, widths: Widths) =>
  Array.from({ length: index }, (_, i) => widths[i] ?? 0).reduce((sum, width) => sum + width, 0);

/** Where the line under the selected label stands: one or two labels share the window. */
export function labelPlace(index: number, count: number, widths: Widths, windowWidth: number) {
  if (count > 2) return { left: widthBefore(index, widths), width: widths[index] ?? 0 };
  const width = windowWidth / Math.max(1, count);
  return { left: index * width, width };
}

/** Brings the selected label to the left edge, unless it stands in the first half anyway. */
export function scrollOffsetOf(index: number, widths: Widths, windowWidth: number) {
  const offset = widthBefore(index, widths);
  return offset + (widths[index] ?? 0) < windowWidth / 2 ? 0 : offset;
}
