/*
 * Sorts an item's sections into the tabs and says what those tabs list. Sections without items are
 * dropped at the start, so callers can take an empty result as a tab with nothing in it.
 */
import { OBJECT_KIND } from '../../app/constants';
import { translate } from '../../app/texts/TranslationService';
import type { DetailItem } from '../../content/queries/detailItem';
import type { ItemSection, SectionItem } from '../../content/queries/detailSections';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import { tabOf, type TabEntry, type TabKey } from '../../content/queries/detailTabs';

const { TIMESLOT, PROGRAM_ELEMENT } = OBJECT_KIND;

const LABELS: Record<TabKey, string> = {
  INFO: 'infoTab',
  SCHEDULE: 'scheduleTab',
  INTERACTIVE: 'interactiveTab',
  RESOURCES: 'resourcesTab',
  CONTACT: 'contactTab',
};

/**
 * An empty configured name falls back to the translated label as well.
 */
export const labelOf = (key: TabKey, { name }: TabEntry): string => name || translate(LABELS[key]);

const sectionsIn = (tab: TabKey, { sections = [] }: DetailItem): ItemSection[] =>
  sections.filter((section) => section.items.length > 0 && tabOf(section) === tab);

/** What the Info tab lists: people, topics, and the session that holds this one. */
export const infoSectionsOf = (item: DetailItem): ItemSection[] =>
  sectionsIn('INFO', item).filter(({ type }) => type !== PROGRAM_ELEMENT);

export const linkSectionsOf = (item: DetailItem): ItemSection[] => sectionsIn('RESOURCES', item);

export type ScheduleEntry = { title: string | null; items: SectionItem[] };

/** The parts of a session in one list, the sessions of anything else by the role in them. */
export function scheduleOf(item: DetailItem): ScheduleEntry[] {
  const schedule = sectionsIn('SCHEDULE', item);
  if (item.kind !== TIMESLOT) return schedule;
  // The flag is set on the section's own items, not on copies, so it also shows wherever the same
  // objects are read through `item.sections`.
  const items = schedule.flatMap((section) =>
    section.items.map((item) => Object.assign(item, { isScheduleChild: true })),
  );
  if (!items.length) return [];
  // Looks at the sections of the whole item, not just those of the schedule.
  const hasElements = item.sections?.some(({ type }) => type === PROGRAM_ELEMENT);
  // With program elements the ordering name leads and the start comes last; otherwise the start
  // leads, and the names settle what begins at the same time.
  const sorted = hasElements
    ? sortBy(items, 'orderingName', 'name', 'start')
    : sortBy(items, 'start', 'orderingName', 'name');
  // Without a title, `TitledPart` draws the merged list with no heading.
  return [{ title: null, items: sorted }];
}

export const CONTACT_FIELDS = [
  'contactPhoneNumber',
  'contactEmail',
  'contactFacebookUrl',
  'contactTwitterUrl',
  'contactLinkedinUrl',
] as const;

/**
 * Empty strings count as missing, so one filled field is needed for the Contact tab.
 */
export const hasContactFields = ({ params }: Pick<DetailItem, 'params'>): boolean =>
  CONTACT_FIELDS.some((field) => !!params?.[field]);
