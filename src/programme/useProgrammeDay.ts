import { useEffect, useMemo, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { getTimezoneSettings } from '../app/dates/timezoneState';
import { ErrorService } from '../app/ErrorService';
import { getCurrentEvent } from '../app/selectors';
import { getLocationVisibility } from '../content/queries/places';
import type { PageParams } from '../content/schemas';
import { createDayReader } from './dayReader';
import { getItemWithPlace, type ProgrammeSection } from './sections';

export type ProgrammeDay = {
  date: string;
  sections: readonly ProgrammeSection[];
  /** Whether rows tell the place; the first day decides for all. */
  locationVisible: boolean;
};

const report = (error: unknown) =>
  ErrorService.handleDBError({ error, context: 'get programme days' });

/** The days of a programme, the chosen one, and the one that has been read. */
export function useProgrammeDay(params: PageParams) {
  const { hasStudioReleases } = useSelector(getCurrentEvent);
  const isLocal = useSelector(getTimezoneSettings);
  const [dates, setDates] = useState<string[]>();
  const [date, setDate] = useState<string>();
  const [day, setDay] = useState<ProgrammeDay>();
  const chosen = useRef<string>(undefined);
  const locationVisible = useRef<Promise<boolean>>(undefined);
  const reader = useMemo(
    () => createDayReader(params, !!hasStudioReleases),
    // eslint-disable-next-line react-hooks/exhaustive-deps -- another clock makes other days
    [params, hasStudioReleases, isLocal],
  );

  const selectDate = async (next: string) => {
    chosen.current = next;
    setDate(next);
    const sections = await reader.readSections(next);
    locationVisible.current ??= getLocationVisibility(getItemWithPlace(sections));
    const isVisible = await locationVisible.current.catch(() => false);
    if (chosen.current === next) setDay({ date: next, sections, locationVisible: isVisible });
  };

  useEffect(() => {
    let isCurrent = true;
    const show = async () => {
      const days = await reader.readDays();
      if (!isCurrent) return;
      setDates(days?.dates ?? []);
      // A chosen day stays as it is until the user chooses another one.
      if (days && !chosen.current) await selectDate(days.initialDate);
    };
    show().catch((error) => {
      report(error);
      if (isCurrent) setDates([]);
    });
    return () => {
      isCurrent = false;
    };
    // eslint-disable-next-line react-hooks/exhaustive-deps -- selectDate reads with this reader
  }, [reader]);

  return { dates, date, day, selectDate };
}
