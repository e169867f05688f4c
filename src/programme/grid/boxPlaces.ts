import type { ProgrammeTimeslot } from '../../content/queries/programmeQueries';
import { calculateXOffset, type GridTimes } from './gridTimes';
import type { GridSize } from './useGridSize';

export type BoxPlace = {
  session: ProgrammeTimeslot;
  left: number;
  width: number;
  /** How much of it no later session covers. */
  openWidth: number;
  /** Free room between it and the next one. */
  beside: number;
};

const SHORTEST = 10;

const minutesOf = (session: ProgrammeTimeslot, { clock }: GridTimes) =>
  Math.floor(clock.durationOf(session) / 60_000) || SHORTEST;

/** The boxes of a row, in the order in which they are drawn: a later one lies over an earlier one. */
export function boxPlaces(
  sessions: readonly ProgrammeTimeslot[],
  times: GridTimes,
  size: GridSize,
): BoxPlace[] {
  const boxes = sessions.map((session) => {
    const left = calculateXOffset(times.clock.instantOf(session), times, size.hourWidth) + 2 || 10;
    const width = (minutesOf(session, times) * size.hourWidth) / 60;
    // What ends on another day ends with the grid.
    return { session, left, width: Math.min(width, size.width - left) };
  });
  boxes.sort((one, other) => one.left - other.left || other.width - one.width);
  return boxes.map((box, index) => {
    const { left, width } = box;
    const next = boxes[index + 1]?.left ?? size.width;
    const beside = Math.max(0, next - left - width);
    return { ...box, openWidth: Math.min(width, next - left), beside };
  });
}
