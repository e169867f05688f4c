import { OBJECT_KIND } from '../../app/constants';
import { translate } from '../../app/texts/TranslationService';
import type { DetailItem } from '../../content/queries/detailItem';
import type { ItemSection, SectionItem } from '../../content/queries/detailSections';
import { sortBy } from '../../content/queries/ordering';
import type { Tab, Type } from '../../content/schemas';
import { TABS_DETAIL_PAGE } from '../detailTabs';

export type TabKey = keyof typeof TABS_DETAIL_PAGE;

/** A tab of the configuration; its `id` says what it holds. */
export type TabEntry = Partial<Pick<Tab, 'id' | 'name' | 'order'>>;

const { TIMESLOT, PROGRAM_ELEMENT, INSTITUTION, PLACE, LINK } = OBJECT_KIND;
const KEYS = Object.keys(TABS_DETAIL_PAGE) as TabKey[];

export const isBooth = ({ kind, objectType }: DetailItem): boolean =>
  kind === INSTITUTION && !!objectType?.params?.showClickBooth;

const tabs = (...keys: TabKey[]): TabEntry[] => keys.map((key) => ({ id: TABS_DETAIL_PAGE[key] }));

const BOOTH_TABS = tabs('INFO', 'RESOURCES', 'SCHEDULE', 'CONTACT');
const OTHER_TABS = tabs('INFO', 'SCHEDULE', 'INTERACTIVE', 'RESOURCES');

/** Every tab that an object's type knows, in order, also those without content. */
export function tabEntriesOf(item: DetailItem): TabEntry[] {
  const configured = item.objectType?.params?.tabRestrictionsWithOrder;
  if (configured?.length) return sortBy(configured, 'order');
  return isBooth(item) ? BOOTH_TABS : OTHER_TABS;
}

/** What a tab holds. Those of other types, whose ids end otherwise, hold nothing. */
export const keyOfTab = (id: string | null | undefined, type: Type | undefined) =>
  KEYS.find((key) =>
    [TABS_DETAIL_PAGE[key], `${TABS_DETAIL_PAGE[key]}_${type?.id}`].includes(id ?? ''),
  );

const LABELS: Record<TabKey, string> = {
  INFO: 'infoTab',
  SCHEDULE: 'scheduleTab',
  INTERACTIVE: 'interactiveTab',
  RESOURCES: 'resourcesTab',
  CONTACT: 'contactTab',
};

export const labelOf = (key: TabKey, { name }: TabEntry): string => name || translate(LABELS[key]);

const isProgramme = ({ type }: ItemSection) => type === TIMESLOT || type === PROGRAM_ELEMENT;

/** What the Info tab lists: people, topics, and the session that holds this one. */
export const infoSectionsOf = ({ sections = [] }: DetailItem): ItemSection[] =>
  sections.filter(
    ({ type, isParent, items }) =>
      items.length > 0 &&
      type !== PLACE &&
      type !== PROGRAM_ELEMENT &&
      type !== LINK &&
      (type !== TIMESLOT || isParent),
  );

export const linkSectionsOf = ({ sections = [] }: DetailItem): ItemSection[] =>
  sections.filter(({ type, items }) => type === LINK && items.length > 0);

export type ScheduleEntry = { title: string | null; items: SectionItem[] };

/** The parts of a session in one list, the sessions of anything else by the role in them. */
export function scheduleOf({ kind, sections = [] }: DetailItem): ScheduleEntry[] {
  const schedule = sections.filter((section) => isProgramme(section) && !section.isParent);
  if (kind !== TIMESLOT) return schedule.filter(({ items }) => items.length > 0);
  const items = schedule.flatMap((section) =>
    section.items.map((item) => Object.assign(item, { isScheduleChild: true })),
  );
  if (!items.length) return [];
  const hasElements = sections.some(({ type }) => type === PROGRAM_ELEMENT);
  const sorted = hasElements
    ? sortBy(items, 'orderingName', 'name', 'start')
    : sortBy(items, 'start', 'orderingName', 'name');
  return [{ title: null, items: sorted }];
}

export const CONTACT_FIELDS = [
  'contactPhoneNumber',
  'contactEmail',
  'contactFacebookUrl',
  'contactTwitterUrl',
  'contactLinkedinUrl',
] as const;

export const hasContactFields = ({ params }: Pick<DetailItem, 'params'>): boolean =>
  CONTACT_FIELDS.some((field) => !!params?.[field]);
