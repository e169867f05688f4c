import {
  getProgrammeDataForDay,
  getProgrammeDataForRootItem,
  getProgrammeDays,
  getProgrammeRootItems,
  type Frames,
} from '../content/queries/programmeQueries';
import type { PageParams } from '../content/schemas';
import {
  getInitialSelectedDate,
  getInitialSelectedDateStudio,
} from '../components/tabs/initialDay';
import type { ProgrammeSection } from './sections';

/** What a page leaves out of its time frames. */
const FRAMES = {
  night: { name: 'Night', start: '00:00' },
  morning: { name: 'Morning', start: '06:00' },
  afternoon: { name: 'Afternoon', start: '12:00' },
  evening: { name: 'Evening', start: '18:00' },
};

function framesOf({ timeframes }: PageParams): Frames {
  const frameOf = (id: keyof typeof FRAMES) => ({
    name: timeframes?.[id]?.name ?? FRAMES[id].name,
    start: timeframes?.[id]?.start || FRAMES[id].start,
  });
  return {
    night: frameOf('night'),
    morning: frameOf('morning'),
    afternoon: frameOf('afternoon'),
    evening: frameOf('evening'),
  };
}

type Days = { dates: string[]; initialDate: string };

export type DayReader = {
  /** Nothing when the programme has no days. */
  readDays(): Promise<Days | undefined>;
  readSections(date: string): Promise<readonly ProgrammeSection[]>;
};

/** Of events with instants: a day is what begins between one midnight and the next. */
function readerOfInstants(params: PageParams): DayReader {
  const frames = framesOf(params);
  const schedule = params.filter?.typeId ?? '';
  const classifierId = params.filter?.classifierId ?? undefined;
  return {
    async readDays() {
      const dates = await getProgrammeDays(schedule);
      return dates.length ? { dates, initialDate: getInitialSelectedDateStudio(dates) } : undefined;
    },
    readSections: async (date) =>
      (await getProgrammeDataForDay(date, schedule, frames, classifierId)) ?? [],
  };
}

/** Of events with wall times: a day is a timeslot that holds the others. */
function readerOfTree({ filter }: PageParams): DayReader {
  const ids = new Map<string, string>();
  return {
    async readDays() {
      const roots = await getProgrammeRootItems(filter?.typeId ?? '');
      for (const { id, start } of roots) if (start) ids.set(start, id);
      const dates = [...ids.keys()];
      return dates.length ? { dates, initialDate: getInitialSelectedDate(roots) } : undefined;
    },
    async readSections(date) {
      const classifierId = filter?.classifierId ?? undefined;
      return (await getProgrammeDataForRootItem(ids.get(date) ?? '', classifierId)) ?? [];
    },
  };
}

/** Reads the programme of a page, and caches each day. */
export function createDayReader(params: PageParams, storesInstants: boolean): DayReader {
  const reader = (storesInstants ? readerOfInstants : readerOfTree)(params);
  const known = new Map<string, readonly ProgrammeSection[]>();
  return {
    ...reader,
    async readSections(date) {
      const sections = known.get(date) ?? (await reader.readSections(date));
      if (sections.length) known.set(date, sections);
      return sections;
    },
  };
}

/** The event's file gives its sessions when somebody first asks for one: better not a waiting user. */
export const takeSessionsOut = () => void getProgrammeRootItems('').catch(() => undefined);
