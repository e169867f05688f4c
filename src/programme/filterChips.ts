/*
 * Turns the filter state into a flat list of chips, and takes a single chip back out of that
 * state. A chosen classifier gets a chip of its own, while the search and the saved-only choice
 * give one translated label. Removal finds the filter by the chip's key, so a chip has to come
 * from the filters it is taken from.
 */
import { translate } from '../app/texts/TranslationService';
import type { Classifier } from '../content/schemas';
import { PROGRAMME_ITEM, type ProgrammeFilters } from './programmeFilters';

/** One filter that applies. */
export type FilterChip = {
  /** The filter's name in the filter state. */
  key: string;
  /**
   * A classifier is kept whole, since removing its chip compares ids; a string is only a label.
   */
  value: Classifier | string;
  isKeyword?: boolean;
};

export const getFilterChips = (filters: ProgrammeFilters): FilterChip[] =>
  Object.entries(filters).flatMap(([key, value]): FilterChip[] => {
    if (key === 'programmeItems') {
      const isSaved = value === PROGRAMME_ITEM.SAVED;
      return isSaved ? [{ key, value: translate('programmeFiltersSelectedSaved') }] : [];
    }
    if (key === 'searchQuery') {
      if (!value) return [];
      const label = `${translate('programmeFiltersSelectedKeyword')}: ${value as string}`;
      return [{ key, isKeyword: true, value: label }];
    }
    return Array.isArray(value) ? value.map((classifier) => ({ key, value: classifier })) : [];
  });

/** The filters without one of their chips. */
export function withoutChip(filters: ProgrammeFilters, { key, value }: FilterChip) {
  const { [key]: filter, ...others } = filters;
  if (key === 'searchQuery') return others as ProgrammeFilters;
  if (key === 'programmeItems') return { ...filters, programmeItems: PROGRAMME_ITEM.ALL };
  const removed = (value as Classifier).id;
  const left = (filter as readonly Classifier[]).filter(({ id }) => id !== removed);
  // Removing the last classifier drops the key too, so no empty list stays behind.
  return (left.length ? { ...filters, [key]: left } : others) as ProgrammeFilters;
}
