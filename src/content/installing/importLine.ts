import { readInstant } from '../../app/dates/eventClock';
import { ErrorService } from '../../app/ErrorService';
import { ownMember } from '../../app/ownMember';
import { searchableText } from '../queries/searchableText';

/** One line of a release-change file. */
export type ReleaseChangeLine = {
  _id: string;
  op: 'create' | 'update' | 'remove';
  objectClass: string;
  data?: Fields;
};

type Fields = Record<string, unknown>;
export type ImportedItem = Fields & { id?: string; kind?: string; name?: unknown };
export type ImportResult = { op: ReleaseChangeLine['op'] | 'abort'; item: ImportedItem };

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isText = (value: unknown): value is string => typeof value === 'string';

const GROUPS = [
  'tabInfoRestrictedGroup',
  'tabScheduleRestrictedGroup',
  'tabInteractiveRestrictedGroup',
  'tabResourcesRestrictedGroup',
];
/** Stands for any signed-in user where a group's id is expected. */
const ANY_USER = -1;

function cleanParams(params: Fields, kind: string): void {
  const { icon, icons } = params;
  if (isRecord(icon)) {
    if (icon.webappIcon) params.icon = `material::${icon.webappIcon}`;
    else delete params.icon;
  }
  if (kind !== 'Page' && Array.isArray(icons))
    params.icons = icons.filter((entry) => !isRecord(entry));
  for (const group of GROUPS) if (params[group] === 'pravikOnly') params[group] = ANY_USER;
}

function cleanPage(item: ImportedItem, params: Fields): void {
  const { initialItem, webappfilters: filters, items } = params;
  if (initialItem !== undefined) params.initialItem = parseInt(String(initialItem), 10);
  if (Array.isArray(filters) && filters.length > 0) {
    if (isText(filters[0])) params.webappfilters = filters.filter(isText);
    else delete params.webappfilters;
  }
  if (typeof item.accessRestrictions === 'number')
    item.accessRestrictions = String(item.accessRestrictions);
  if (Array.isArray(items))
    params.items = items
      .filter(isRecord)
      .map((entry) =>
        isRecord(entry.item) && isRecord(entry.imageId)
          ? { ...entry, imageId: entry.item._id }
          : entry,
      );
}

function addSearchableText(item: ImportedItem): void {
  if (!item.name) return;
  const params = (item.params ??= {}) as Fields;
  params.searchableText = searchableText(item);
}

function cleanObject(item: ImportedItem, params: Fields): void {
  addSearchableText(item);
  const { virtualSession, virtualRoomRestrictedGroup: group, tabRestrictionsWithOrder } = params;
  if (!isText(virtualSession)) delete params.virtualSession;
  if (group !== undefined && group !== null) params.virtualRoomRestrictedGroup = String(group);
  // Tabs are shared by their id, and each type has its own.
  if (item.kind === 'Type' && Array.isArray(tabRestrictionsWithOrder))
    params.tabRestrictionsWithOrder = tabRestrictionsWithOrder.filter(isRecord).map((tab) => ({
      ...tab,
      id: `${tab.id}_${item.id}`,
    }));
}

/** Sessions are sorted by this text. */
function timeText(time: unknown): string | null {
  const instant = readInstant(time as string);
  return Number.isNaN(instant) ? null : new Date(instant).toISOString();
}

/** What can't be read is no time, nor does a session end before it has begun. */
function cleanTimes(item: ImportedItem): void {
  for (const edge of ['start', 'end']) if (item[edge]) item[edge] = timeText(item[edge]);
  const { start, end } = item as { start?: string; end?: string };
  if (start && end && end < start) item.end = null;
}

function cleanSession(item: ImportedItem, params: Fields): void {
  addSearchableText(item);
  cleanTimes(item);
  if (params.virtualSession === true) params.virtualSession = 'virtual';
  if (params.virtualSession === false) params.virtualSession = null;
}

function cleanPlace(item: ImportedItem): void {
  addSearchableText(item);
  item.description = (item.params as Fields).description;
}

const nameById = (item: ImportedItem) => void (item.name = item.id);

/** What editors leave of a text that was deleted: a heading above it would stand alone. */
const NO_TEXT = /^(?:\s|&nbsp;|<\/?(?:p|br|div|span|b|i|u|em|strong|h\d|ul|ol|li)\b[^<>]*>)*$/i;

function cleanHtml(item: ImportedItem): void {
  for (const field of ['info', 'description', 'body', 'html'])
    if (isText(item[field]) && NO_TEXT.test(item[field])) item[field] = null;
}

type Clean = (item: ImportedItem, params: Fields) => void;

const CLEAN: Partial<Record<string, Clean>> = {
  Page: cleanPage,
  Link: cleanObject,
  Person: cleanObject,
  Type: cleanObject,
  Floorplan: cleanObject,
  Institution: cleanObject,
  Classifier: cleanObject,
  Webpage: cleanObject,
  Notes: cleanObject,
  Image: cleanObject,
  Programelement: cleanSession,
  Timeslot: cleanSession,
  Place: cleanPlace,
  Configuration: nameById,
};

/** Rows that say how two objects belong together; a release may bring them as lines too. */
const RELATIONS: Partial<Record<string, (data: Fields) => Fields>> = {
  RolesOf: ({ typeId, actorId, programId }) => ({
    roleTypeId: typeId,
    actorId,
    objectId: programId,
  }),
  RelatedOf: ({ objectId, relatedId }) => ({ objectId, relatedId }),
};

const OPERATIONS: string[] = ['create', 'update', 'remove'];

const skipped = (): ImportResult => ({ op: 'abort', item: {} });

function normalise({ _id, op, objectClass, data }: ReleaseChangeLine): ImportResult {
  const relation = ownMember(RELATIONS, objectClass);
  const clean = ownMember(CLEAN, objectClass);
  if ((!relation && !clean) || !OPERATIONS.includes(op)) return skipped();
  if (!data) return op === 'remove' ? { op, item: { id: _id, kind: objectClass } } : skipped();
  if (relation) {
    const objectKind = data.objectKind ?? objectClass;
    return { op, item: { ...relation(data), objectKind, kind: objectClass } };
  }
  const item: ImportedItem = { ...data, id: _id, kind: objectClass };
  item.contentKind = data.contentKind || data.kind;
  // Some servers write an empty record as an empty list.
  if (data.params) item.params = isRecord(data.params) ? { ...data.params } : {};
  // Sessions are planned before they have a name.
  if (op === 'create' || 'name' in data) item.name ??= '';
  const params = (item.params ?? {}) as Fields;
  cleanParams(params, objectClass);
  clean!(item, params);
  cleanHtml(item);
  // The note's key is the object that it is about.
  return objectClass === 'Notes' && !item.objectId ? skipped() : { op, item };
}

/** The object that a line stands for, in the form in which the event's database takes it. */
export function importLine(line: ReleaseChangeLine): ImportResult {
  try {
    return normalise(line);
  } catch (error) {
    const context = 'Import line - Corrupted data for : a line of the release';
    ErrorService.sendCrashReport({ error, context });
    return skipped();
  }
}
