import type { Day, EventClock } from '../app/dates/eventClock';
import {
  getProgrammeDataForDay,
  getProgrammeDataForRootItem,
  getProgrammeDataForWholeDay,
  getProgrammeDays,
  getProgrammeRootItems,
  type Frames,
} from '../content/queries/programmeQueries';
import type { PageParams } from '../content/schemas';
import type { ProgrammeSection } from './sections';

/** For what a page leaves out of its time frames, or doesn't write as a time. */
const FRAMES = {
  night: { name: 'Night', start: '00:00' },
  morning: { name: 'Morning', start: '06:00' },
  afternoon: { name: 'Afternoon', start: '12:00' },
  evening: { name: 'Evening', start: '18:00' },
};

const TIME = /^\d{1,2}:\d\d/;

function framesOf({ timeframes }: PageParams): Frames {
  const frameOf = (id: keyof typeof FRAMES) => {
    const { name, start } = timeframes?.[id] ?? {};
    return {
      name: name ?? FRAMES[id].name,
      start: start && TIME.test(start) ? start : FRAMES[id].start,
    };
  };
  return {
    night: frameOf('night'),
    morning: frameOf('morning'),
    afternoon: frameOf('afternoon'),
    evening: frameOf('evening'),
  };
}

export type DayReader = {
  readDays(): Promise<Day[]>;
  readSections(day: Day): Promise<readonly ProgrammeSection[]>;
};

/** Of events with instants: a day is what begins between one midnight and the next. */
function readerOfInstants(params: PageParams, clock: EventClock): DayReader {
  const frames = framesOf(params);
  const schedule = params.filter?.typeId ?? '';
  const classifierId = params.filter?.classifierId ?? undefined;
  return {
    readDays: () => getProgrammeDays(schedule, clock),
    readSections: async (day) =>
      (await getProgrammeDataForDay({ day, schedule, frames, classifierId }, clock)) ?? [],
  };
}

/** Of events with wall times: a day is a timeslot that holds the others, or several such. */
function readerOfTree({ filter, skipTimeframes }: PageParams, clock: EventClock): DayReader {
  let roots: Awaited<ReturnType<typeof getProgrammeRootItems>> = [];
  const classifierId = filter?.classifierId ?? undefined;
  return {
    async readDays() {
      const all = await getProgrammeRootItems(filter?.typeId ?? '');
      roots = all.filter((root) => clock.programmeDayOf(root));
      return [...new Set(roots.map(clock.programmeDayOf))].sort();
    },
    async readSections(day) {
      const ofDay = roots.filter((root) => clock.programmeDayOf(root) === day);
      const read = skipTimeframes ? getProgrammeDataForWholeDay : getProgrammeDataForRootItem;
      const groups = ofDay.map(({ id }) => read(id, classifierId));
      return (await Promise.all(groups)).flatMap((sections) => sections ?? []);
    },
  };
}

/** Reads the programme of a page, and caches each day. */
export function createDayReader(params: PageParams, clock: EventClock): DayReader {
  const reader = (clock.storesInstants ? readerOfInstants : readerOfTree)(params, clock);
  const known = new Map<Day, readonly ProgrammeSection[]>();
  return {
    ...reader,
    async readSections(day) {
      const sections = known.get(day) ?? (await reader.readSections(day));
      if (sections.length) known.set(day, sections);
      return sections;
    },
  };
}

/** The event's file gives its sessions when somebody first asks for one: better not a waiting user. */
export const takeSessionsOut = () => void getProgrammeRootItems('').catch(() => undefined);
