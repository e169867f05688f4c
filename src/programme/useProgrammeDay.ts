import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import type { Day } from '../app/dates/eventClock';
import { useEventClock } from '../app/dates/getEventClock';
import { ErrorService } from '../app/ErrorService';
import { whenIdle } from '../app/hooks/whenIdle';
import { getInitialDay, getMatchingDay } from '../components/tabs/initialDay';
import { getLocationVisibility } from '../content/queries/places';
import type { PageParams } from '../content/schemas';
import { eachMinute } from '../platform/device/eachMinute';
import { createDayReader, type DayReader } from './dayReader';
import { getItemWithPlace, type ProgrammeSection } from './sections';

export type ProgrammeDay = {
  date: Day;
  sections: readonly ProgrammeSection[];
  /** Whether rows tell the place; the first day decides for all. */
  locationVisible: boolean;
  /** Another number when the programme has opened anew by itself. */
  opening: number;
};

const report = (error: unknown) =>
  ErrorService.handleDBError({ error, context: 'get programme days' });

const HALF_AN_HOUR = 30 * 60_000;

/** Calls back once nobody has used the programme for so long. Answers what to call when somebody does. */
function useLeftAlone(follow: () => void) {
  const lastUse = useRef(0);
  const tell = useEffectEvent(follow);
  const [onUse] = useState(() => () => void (lastUse.current = Date.now()));
  useEffect(() => {
    onUse();
    return eachMinute(() => {
      // A clock that was wrong may have been set back.
      if (Math.abs(Date.now() - lastUse.current) < HALF_AN_HOUR) return;
      onUse();
      tell();
    });
  }, [onUse]);
  return onUse;
}

/**
 * Prefetch: while nothing else happens, the other days are read. Whoever taps on one sees it at
 * once.
 */
async function readAhead(reader: DayReader, dates: Day[], isCancelled: { current: boolean }) {
  for (const date of dates) {
    await new Promise<void>((resolve) => void whenIdle(resolve));
    if (isCancelled.current) return;
    await reader.readSections(date);
  }
}

/** The days of a programme, the chosen one, and the one that has been read. */
export function useProgrammeDay(params: PageParams) {
  const clock = useEventClock();
  const [dates, setDates] = useState<Day[]>();
  const [date, setDate] = useState<Day>();
  const [day, setDay] = useState<ProgrammeDay>();
  const chosen = useRef<Day>(undefined);
  const openings = useRef(0);
  const locationVisible = useRef<Promise<boolean>>(undefined);
  const reader = useMemo(() => createDayReader(params, clock), [params, clock]);

  const selectDate = async (next: Day) => {
    chosen.current = next;
    // Mostly the day is there at once: then all changes in one go.
    const reading = setTimeout(() => chosen.current === next && setDate(next), 50);
    const sections = await reader.readSections(next);
    locationVisible.current ??= getLocationVisibility(getItemWithPlace(sections));
    const isVisible = await locationVisible.current.catch(() => false);
    clearTimeout(reading);
    if (chosen.current !== next) return;
    setDate(next);
    setDay({ date: next, sections, locationVisible: isVisible, opening: openings.current });
  };
  const open = (next: Day) => {
    openings.current += 1;
    return selectDate(next);
  };

  /** As at the first opening, but who plans a day to come finds that again. */
  const followTime = async () => {
    const today = clock.programmeDayAt(Date.now());
    const days = await reader.readDays();
    if (days.includes(today) && chosen.current && chosen.current <= today) await open(today);
  };
  const onUse = useLeftAlone(() => void followTime().catch(report));

  useEffect(() => {
    let isCurrent = true;
    const show = async () => {
      const days = await reader.readDays();
      if (!isCurrent) return;
      if (!days.length || !chosen.current) setDates(days);
      if (!days.length) return;
      if (!chosen.current) return open(getInitialDay(days, clock));
      // Another clock has cut the days anew: they change together with the chosen one's sessions.
      await reader.readSections(getMatchingDay(days, chosen.current));
      if (!isCurrent) return;
      setDates(days);
      await selectDate(getMatchingDay(days, chosen.current));
    };
    show().catch((error) => {
      report(error);
      if (isCurrent) setDates([]);
    });
    return () => {
      isCurrent = false;
    };
    // eslint-disable-next-line react-hooks/exhaustive-deps -- both read with this reader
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

  return { dates, date, day, selectDate, onUse };
}
