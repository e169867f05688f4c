import { OBJECT_KIND } from '../../app/constants';
import { mayOpen, type Lock, type Visitor } from '../mayOpen';
import type { Tab, Type } from '../schemas';
import type { DetailItem } from './detailItem';
import type { ItemSection } from './detailSections';
import { sortBy } from '../../platform/objectDatabase/sortBy';

/** Tab ids of a details page, also the object-type parameters that name each tab's user group. */
export const TABS_DETAIL_PAGE = {
  INFO: 'tabInfoRestrictedGroup',
  SCHEDULE: 'tabScheduleRestrictedGroup',
  INTERACTIVE: 'tabInteractiveRestrictedGroup',
  RESOURCES: 'tabResourcesRestrictedGroup',
  CONTACT: 'tabContactRestrictedGroup',
} as const;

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

/** Contact details are for those who may see the resources. */
export const lockOfTab = (key: TabKey, type: Pick<Type, 'params'> | null | undefined): Lock =>
  type?.params?.[key === 'CONTACT' ? TABS_DETAIL_PAGE.RESOURCES : TABS_DETAIL_PAGE[key]];

/** Where a details page shows what belongs to its object; places stand above the tabs. */
export function tabOf({ type, isParent }: ItemSection): TabKey | undefined {
  if (type === PLACE) return undefined;
  if (type === LINK) return 'RESOURCES';
  return (type === TIMESLOT || type === PROGRAM_ELEMENT) && !isParent ? 'SCHEDULE' : 'INFO';
}

/** The object with nothing that stands in a tab which the visitor can't open, or which isn't there. */
export function openPartsOf(item: DetailItem, visitor: Visitor): DetailItem {
  const { objectType, info, sections = [] } = item;
  const shown = tabEntriesOf(item).map(({ id }) => keyOfTab(id, objectType));
  const isOpen = (key: TabKey | undefined) =>
    !key || (shown.includes(key) && mayOpen(lockOfTab(key, objectType), visitor));
  return {
    ...item,
    info: isOpen('INFO') ? info : null,
    sections: sections.filter((section) => isOpen(tabOf(section))),
  };
}
