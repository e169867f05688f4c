/*
 * Orders events by the chosen criterion into a new array, leaving the one passed in as it was.
 */
import { timeOf } from '../../app/dates/timeOf';
import type { SocietyGridEntry } from '../societyState';

export type SortChoice = 'date' | 'name' | 'installDate';

/**
 * A start without a usable time counts as 0, behind events with later starts.
 */
const startOf = ({ start }: SocietyGridEntry) => timeOf(start) || 0;

/**
 * Capitals come before small letters, so 'Zeta' precedes 'alpha'.
 */
const byCharacterCode = ({ name: a = '' }: SocietyGridEntry, { name: b = '' }: SocietyGridEntry) =>
  a < b ? -1 : a > b ? 1 : 0;

/** `events` come in the order of installation. */
export function sortEvents(events: SocietyGridEntry[], choice: SortChoice): SocietyGridEntry[] {
  switch (choice) {
    case 'date':
      return events.toSorted((a, b) => startOf(b) - startOf(a));
    case 'name':
      return events.toSorted(byCharacterCode);
    case 'installDate':
      return events.toReversed();
  }
}
