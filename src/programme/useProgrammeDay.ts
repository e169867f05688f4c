import { useEffect, useMemo, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { getTimezoneSettings } from '../app/dates/timezoneState';
import { ErrorService } from '../app/ErrorService';
import { whenIdle } from '../app/hooks/whenIdle';
import { getCurrentEvent } from '../app/selectors';
import { getLocationVisibility } from '../content/queries/places';
import type { PageParams } from '../content/schemas';
import { createDayReader, type DayReader } from './dayReader';
import { getItemWithPlace, type ProgrammeSection } from './sections';

export type ProgrammeDay = {
  date: string;
  sections: readonly ProgrammeSection[];
  /** Whether rows tell the place; the first day decides for all. */
  locationVisible: boolean;
};

const report = (error: unknown) =>
  ErrorService.handleDBError({ error, context: 'get programme days' });

/** While nothing else happens, the other days are read: whoever taps on one sees it at once. */
async function readAhead(reader: DayReader, dates: string[], isCancelled: { current: boolean }) {
  for (const date of dates) {
    await new Promise<void>((resolve) => void whenIdle(resolve));
    if (isCancelled.current) return;
    await reader.readSections(date);
  }
}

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
    // Mostly the day is there at once: then all changes in one go.
    const reading = setTimeout(() => chosen.current === next && setDate(next), 50);
    const sections = await reader.readSections(next);
    locationVisible.current ??= getLocationVisibility(getItemWithPlace(sections));
    const isVisible = await locationVisible.current.catch(() => false);
    clearTimeout(reading);
    if (chosen.current !== next) return;
    setDate(next);
    setDay({ date: next, sections, locationVisible: isVisible });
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

  const isShown = !!day;
  useEffect(() => {
    if (!isShown || !dates) return undefined;
    const isCancelled = { current: false };
    void readAhead(reader, dates, isCancelled);
    return () => {
      isCancelled.current = true;
    };
  }, [reader, dates, isShown]);

  return { dates, date, day, selectDate };
}
