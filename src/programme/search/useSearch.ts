/*
 * Holds one search and runs it in an effect. `submit` stores a bare query, which counts as open
 * until an answer or a failure is merged into it; that ends the work, as the effect does nothing
 * for a closed search.
 */
import { useEffect, useState } from 'react';
import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { ErrorService } from '../../app/ErrorService';
import type { PageParams } from '../../content/schemas';
import { searchData, type SearchData } from './searchData';

/** The spinner is drawn before the work begins, which keeps the screen busy. */
const SPINNER_TIME = 100;

type Search = { query: string; answer?: SearchData; hasFailed?: boolean };

/** One search at a time. Against races: what an older one finds is dropped. */
export function useSearch(sections: PageParams['sections']) {
  const [search, setSearch] = useState<Search>();
  const isOpen = !!search && !search.answer && !search.hasFailed;

  useEffect(() => {
    if (!isOpen) return;
    let isCurrent = true;
    const end = (result: Partial<Search>) => isCurrent && setSearch({ ...search, ...result });
    const timer = setTimeout(() => {
      searchData(search.query, sections).then(
        (answer) => end({ answer }),
        (error: unknown) => {
          ErrorService.handleDBError({ error, context: 'search' });
          end({ hasFailed: true });
        },
      );
    }, SPINNER_TIME);
    return () => {
      // Clearing the timer stops only a search that has not begun. One that is already reading
      // runs on, and this flag makes `end` ignore its outcome.
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [isOpen, search, sections]);

  const submit = (query: string) => {
    // A new object even for the same text, so submitting again always searches again, also after a
    // failure.
    setSearch({ query });
    void AnalyticsService.addSample('searchQuery', null, { value: query }, { keyword: query });
  };
  return { search, submit, reset: () => setSearch(undefined) };
}
