/*
 * Joins three settings into one state: the view, which is stored per event, the time zone setting
 * from the store, and the filters, which live only as long as the component. The stored view is
 * read first, with the page's layout as the fallback. `save` takes a whole state and spreads it
 * over these places again, while `removeChip` changes the filters alone.
 */
import { useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { setTimezoneSettings } from '../app/dates/timezoneActions';
import { getTimezoneSettings } from '../app/dates/timezoneState';
import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { getCurrentEvent } from '../app/selectors';
import { retrieveData, storeData } from '../app/storage/storage';
import { setViewType } from '../app/uiState';
import { withoutChip, type FilterChip } from './filterChips';
import { defaultFilters, type ProgrammeFilterState } from './programmeFilters';
import {
  getMobileLayoutFromViewType,
  getViewTypeFromMobileLayout,
  VIEW_TYPE_KEY,
} from './viewType';

/** How the programme is shown and filtered. Nothing until the last choice of the view is known. */
export function useProgrammeFilters(mobileLayout?: string | null) {
  const dispatch = useAppDispatch();
  const { id } = useSelector(getCurrentEvent);
  const useLocalTimezone = useSelector(getTimezoneSettings);
  const [viewType, chooseViewType] = useState<number>();
  const [filters, setFilters] = useState(defaultFilters.filters);

  useEffect(() => {
    let isCurrent = true;
    void retrieveData<string>(VIEW_TYPE_KEY(id)).then((stored) => {
      // Event or layout may have changed while the storage was read; the late answer must not
      // replace the newer one.
      if (!isCurrent) return;
      // Everything but 'list' gives the table, also when neither a stored value nor a layout is
      // there.
      const chosen = getViewTypeFromMobileLayout(stored || mobileLayout);
      chooseViewType(chosen);
      // Only a view that was stored goes to the store; the page's layout just sets the state here.
      if (stored) dispatch(setViewType(chosen));
    });
    return () => {
      isCurrent = false;
    };
  }, [dispatch, id, mobileLayout]);

  const save = async ({ options, filters: chosen }: ProgrammeFilterState) => {
    const layout = getMobileLayoutFromViewType(options.viewType);
    // Stores the layout's name and not the number, so that on reading it passes through the same
    // conversion as the page's layout. If this rejects, nothing below happens and the old view and
    // filters stay.
    await storeData(VIEW_TYPE_KEY(id), JSON.stringify(layout));
    dispatch(setViewType(options.viewType));
    // Dispatched only for a real change, and not awaited, so view and filters need not wait for
    // it.
    if (options.useLocalTimezone !== useLocalTimezone)
      void dispatch(
        setTimezoneSettings({ eventId: id, useLocalTimezone: options.useLocalTimezone }),
      );
    chooseViewType(options.viewType);
    setFilters(chosen);
  };
  const removeChip = (chip: FilterChip) => setFilters(withoutChip(filters, chip));

  // Stays the same object until one of its parts changes, so renders for other reasons do not look
  // like a new choice.
  const state = useMemo(
    (): ProgrammeFilterState | undefined =>
      viewType === undefined ? undefined : { options: { viewType, useLocalTimezone }, filters },
    [viewType, useLocalTimezone, filters],
  );
  return { state, save, removeChip };
}
