import { useEffect, useEffectEvent, useState } from 'react';
import { ErrorService } from '../../app/ErrorService';
import type { Classifier } from '../../content/schemas';
import type { ProgrammeFilters, ProgrammeFilterState } from '../programmeFilters';
import { getFilterSections, type FilterSection } from './getFilterSections';

export type FilterChoicesProps = {
  initialFilters: ProgrammeFilterState;
  /** Types of classifiers to choose from. */
  filterTypes?: readonly (string | null)[];
  onFiltersSave?: (state: ProgrammeFilterState) => unknown;
};

const isEmpty = (chosen: ProgrammeFilters[string]) =>
  typeof chosen === 'string' ? !chosen.trim() : Array.isArray(chosen) && !chosen.length;

/** Types of which nothing is chosen are left out, and so is a blank search. */
export const withoutEmpty = (filters: ProgrammeFilters) =>
  Object.fromEntries(
    Object.entries(filters).filter(([, chosen]) => !isEmpty(chosen)),
  ) as ProgrammeFilters;

/** What the user chooses; the programme hears of it when they are done. */
export function useFilterChoices({
  initialFilters,
  filterTypes,
  onFiltersSave,
}: FilterChoicesProps) {
  const [state, setState] = useState(initialFilters);
  const [sections, setSections] = useState<FilterSection[]>([]);
  const setFilter = (name: string, value: ProgrammeFilters[string]) =>
    setState(({ options, filters }) => ({ options, filters: { ...filters, [name]: value } }));
  const setOptions = (changes: Partial<ProgrammeFilterState['options']>) =>
    setState(({ options, filters }) => ({ options: { ...options, ...changes }, filters }));

  const show = useEffectEvent((loaded: FilterSection[]) => {
    setSections(loaded);
    // What the page wants to be chosen at first becomes a choice like any other.
    const { DefaultClassifiers, ...others } = state.filters;
    const [wanted] = (DefaultClassifiers ?? []) as readonly Classifier[];
    const section = loaded.find(({ data }) => data.some(({ id }) => id === wanted?.id));
    if (!section) return;
    const filters = others as ProgrammeFilters;
    setState({ ...state, filters: { ...filters, [section.title]: [wanted] } });
    onFiltersSave?.({ ...state, filters: withoutEmpty(filters) });
  });
  useEffect(() => {
    getFilterSections(filterTypes ?? []).then(show, (error) =>
      ErrorService.handleDBError({ error, context: 'get filter sections' }),
    );
    // eslint-disable-next-line react-hooks/exhaustive-deps -- read once for each opening
  }, []);

  return { state, setState, sections, setFilter, setOptions };
}
