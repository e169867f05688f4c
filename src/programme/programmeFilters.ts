import { deepEqual } from '../app/deepEqual';
import { VIEW_TYPE } from '../app/uiState';
import type { Classifier } from '../content/schemas';

export const PROGRAMME_ITEM = { ALL: 0, SAVED: 1 } as const;

type OwnFilters = {
  /** A value of `PROGRAMME_ITEM`: all sessions, or those that the user has saved. */
  programmeItems: number;
  searchQuery?: string;
};

/** Beside the app's own filters the chosen classifiers, by the plural name of their type. */
export type ProgrammeFilters = OwnFilters & {
  [typePlural: string]: readonly Classifier[] | string | number | undefined;
};

export type ProgrammeFilterState = {
  options: {
    /** A value of `VIEW_TYPE`. */
    viewType: number;
    useLocalTimezone: boolean;
  };
  filters: ProgrammeFilters;
};

export const defaultFilters: ProgrammeFilterState = {
  options: { viewType: VIEW_TYPE.LIST, useLocalTimezone: true },
  filters: { programmeItems: PROGRAMME_ITEM.ALL },
};

const OWN_FILTERS: (keyof OwnFilters)[] = ['programmeItems', 'searchQuery'];

/** The chosen classifiers, by the plural name of their type. */
export const chosenClassifiers = (filters: ProgrammeFilters) =>
  Object.entries(filters).filter(
    (entry): entry is [string, readonly Classifier[]] =>
      !OWN_FILTERS.includes(entry[0] as keyof OwnFilters) && Array.isArray(entry[1]),
  );

/** Whether the first state filters just as the second: options don't count, nor what is empty. */
export function sameFilters({ filters }: ProgrammeFilterState, other: ProgrammeFilterState) {
  if (OWN_FILTERS.some((name) => (filters[name] || 0) !== (other.filters[name] || 0))) return false;
  return chosenClassifiers(filters).every(
    ([type, chosen]) => !chosen.length || deepEqual(chosen, other.filters[type]),
  );
}
