/** One line of the table: medians of several runs, in milliseconds where `unit` says nothing else. */
export interface Row {
  name: string;
  ours: number;
  /** The bare cost of the same work. With it the bar holds for the ratio, else for our time. */
  bare?: number;
  /** A row without a bar is for information. */
  bar?: number;
  unit?: 'ms' | 'MB' | 'px' | 'files';
}

/** What a file `...Rows.ts` in this folder exports: its table, row by row. */
export type Measure = () => AsyncGenerator<Row | string>;

export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  const middle = sorted.length >> 1;
  return sorted.length % 2 ? sorted[middle] : (sorted[middle - 1] + sorted[middle]) / 2;
}

const scoreOf = ({ ours, bare }: Row) => (bare === undefined ? ours : ours / bare);

export const isPassed = (row: Row) => row.bar === undefined || scoreOf(row) <= row.bar;

const number = (value: number | undefined) =>
  value === undefined ? '' : value.toFixed(value < 10 ? 2 : value < 100 ? 1 : 0);

const line = (name: string, ...cells: string[]) =>
  name.padEnd(38) + cells.map((cell) => cell.padStart(10)).join('');

export const header = (title: string) => line(title, 'ours', 'bare', 'ratio', 'bar');

export function format(row: Row): string {
  const { name, ours, bare, bar, unit = 'ms' } = row;
  const ratio = bare === undefined ? undefined : ours / bare;
  const verdict = bar === undefined ? '' : isPassed(row) ? '  passed' : '  FAILED';
  const limit = bar === undefined ? '' : number(bar);
  return line(`${name}, ${unit}`, number(ours), number(bare), number(ratio), limit) + verdict;
}
