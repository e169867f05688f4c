import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { getProgrammeDay, getStoredNow, isToday } from '../app/dates/dates';
import { getTimezoneSettings } from '../app/dates/timezoneState';
import { ErrorService } from '../app/ErrorService';
import { useEachMinute } from '../app/hooks/useMinute';
import { whenIdle } from '../app/hooks/whenIdle';
import { getCurrentEvent } from '../app/selectors';
import { getLocationVisibility } from '../content/queries/places';
import type { PageParams } from '../content/schemas';
import { createDayReader, type DayReader } from './dayReader';
import { getMatchingDay } from '../components/tabs/initialDay';
import { getItemWithPlace, type ProgrammeSection } from './sections';

export type ProgrammeDay = {
  date: string;
  sections: readonly ProgrammeSection[];
  /** Whether rows tell the place; the first day decides for all. */
  locationVisible: boolean;
  /** Another number when the programme has gone on to a new day by itself. */
  opening: number;
};

const report = (error: unknown) =>
  ErrorService.handleDBError({ error, context: 'get programme days' });

const getToday = () => getProgrammeDay(getStoredNow(), 'YYYY-MM-DD');

/** Calls back when a day has begun. What only another clock shows is no new one. */
function useNewDay(isLocal: boolean, follow: () => void) {
  const today = useEachMinute(getToday);
  const last = useRef({ today, isLocal });
  const begin = useEffectEvent(follow);
  useEffect(() => {
    const before = last.current;
    last.current = { today, isLocal };
    if (before.today !== today && before.isLocal === isLocal) begin();
  }, [today, isLocal]);
}

/**
 * Prefetch: while nothing else happens, the other days are read. Whoever taps on one sees it at
 * once.
 */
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
  /** The day that the programme has chosen itself, and how often it did. */
  const opened = useRef({ date: '', count: 0 });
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
    setDay({ date: next, sections, locationVisible: isVisible, opening: opened.current.count });
  };
  const open = (next: string) => {
    opened.current = { date: next, count: opened.current.count + 1 };
    return selectDate(next);
  };

  const followDay = async () => {
    const days = await reader.readDays();
    if (!days || !isToday(days.initialDate)) return;
    const { dates: all, initialDate } = days;
    const isAt = (other = '') => getMatchingDay(all, other);
    // Who looks at another day than the last one's keeps it.
    if (isAt(chosen.current) === isAt(opened.current.date)) await open(initialDate);
    else opened.current.date = initialDate;
  };
  useNewDay(isLocal, () => void followDay().catch(report));

  useEffect(() => {
    let isCurrent = true;
    const show = async () => {
      const days = await reader.readDays();
      if (!isCurrent) return;
      setDates(days?.dates ?? []);
      // A chosen day stays as it is until the user chooses another one.
      if (days && !chosen.current) await open(days.initialDate);
    };
    show().catch((error) => {
      report(error);
      if (isCurrent) setDates([]);
    });
    return () => {
      isCurrent = false;
    };
    // eslint-disable-next-line react-hooks/exhaustive-deps -- open reads with this reader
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
