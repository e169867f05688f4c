import type { Span } from './rowSpan';

/** How high the rows of a list are: as measured, or else about as high as those that were. */
export class RowHeights {
  private readonly measured = new Map<string, number>();
  private keys: readonly string[] = [];
  private heights: number[] = [];

  constructor(private guess: number) {}

  take(keys: readonly string[]): void {
    if (keys === this.keys) return;
    this.keys = keys;
    this.heights = keys.map((key) => this.measured.get(key) ?? this.guess);
  }

  measure(first: number, heights: readonly number[]): void {
    const isFirst = this.measured.size === 0 && heights.length > 0;
    heights.forEach((height, index) => {
      this.heights[first + index] = height;
      this.measured.set(this.keys[first + index], height);
    });
    if (!isFirst) return;
    // Only once: later guesses would move the rows that are on the screen.
    this.guess = heights.reduce((sum, height) => sum + height, 0) / heights.length;
    this.heights = this.keys.map((key) => this.measured.get(key) ?? this.guess);
  }

  between(first: number, last: number): number {
    let height = 0;
    for (let index = first; index < last; index++) height += this.heights[index];
    return height;
  }

  /** The rows that touch a strip; distances count from the top of the first row. */
  within(top: number, bottom: number): Span {
    const count = this.heights.length;
    let first = 0;
    let offset = 0;
    while (first < count - 1 && offset + this.heights[first] <= top)
      offset += this.heights[first++];
    let last = first;
    while (last < count && offset < bottom) offset += this.heights[last++];
    return { first, last };
  }
}
