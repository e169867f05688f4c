/*
 * Builds what the details screen shows around an object from the sections that the object's type
 * lists. Each section goes through `addSection`, which fills in the description, adds an entry for
 * a feature, or calls the function that `POPULATE` has for the section's kind. Those functions
 * read the open database and answer groups of objects, all gathered in one result in the order of
 * the type's sections.
 */
import { ErrorService } from '../../app/ErrorService';
import { ownMember } from '../../app/ownMember';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import { findById, type FoundById } from './queries';
import type * as Kinds from '../schemas';
import type { EventDatabase, EventKind, Place, Section, Type } from '../schemas';

/**
 * All content kinds at once, so that a field such as `roles` can be read from an object without
 * telling its kind apart first.
 */
type Merged = Kinds.Timeslot &
  Kinds.Programelement &
  Kinds.Person &
  Kinds.Institution &
  Kinds.Classifier &
  Kinds.Webpage &
  Kinds.Place &
  Kinds.Link;

/** An object of any content kind; what its kind lacks is undefined. */
export type EventObject = { id: string; kind: string | null } & Partial<
  Omit<Merged, 'id' | 'kind'>
>;

export type SectionItem = EventObject & { room?: Place };

export type ItemSection = {
  /** Kind of the items. */
  type: string;
  title: string | null;
  items: SectionItem[];
  isParent?: true;
};

export type InteractivityEntry = {
  /** A feature, or "evaluations". */
  id: string | null;
  name: string | null;
  filled: true;
  setReminder?: boolean | null;
  /** The evaluation form. */
  typeId?: string | null;
};

export type InfoObject = {
  title: string | null;
  text: string | null | undefined;
  previewType?: string | null;
  icon?: string | null;
};

export type Sections = {
  sections: ItemSection[];
  interactivity: InteractivityEntry[];
  infoObj?: InfoObject;
  sponsor?: FoundById | null;
};

type Source = { database: EventDatabase; item: EventObject; section: Section };

const PROGRAMME_KINDS = ['Timeslot', 'Programelement'] as const;

/**
 * The error costs only the section at hand, since `populateSections` catches it. Sections of the
 * kinds details and parent never get here and need no query.
 */
function queryOf({ query }: Section) {
  if (!query) throw new Error('A section has no query.');
  return query;
}

const findType = (database: EventDatabase, id: string | null | undefined) =>
  id ? database.object('Type', id) : null;

const find = (database: EventDatabase, kind: EventKind, id: string | null | undefined) =>
  (id ? database.object(kind, id) : null) as EventObject | null;

/**
 * Drops repeated ids and those without an object, and keeps the order in which ids first appear:
 * for a, b, a with b gone, the answer is a alone.
 */
const findAll = (
  database: EventDatabase,
  kind: EventKind,
  ids: Iterable<string | null | undefined>,
): EventObject[] => [...new Set(ids)].flatMap((id) => find(database, kind, id) ?? []);

/**
 * Looks at the first location only; when its place is gone, there is no room, even if a second
 * location exists.
 */
const firstPlace = (database: EventDatabase, item: EventObject | null) =>
  (find(database, 'Place', item?.locations?.[0]?._id) ?? undefined) as Place | undefined;

/** Only objects of a kind that has times go by them. */
const sorted = (items: EventObject[]) =>
  items[0]?.start
    ? sortBy(items, 'start', 'orderingName', 'name')
    : sortBy(items, 'orderingName', 'name');

/**
 * Zero and one take the singular, two or more the plural.
 */
const pluralFrom = (count: number, { singular, plural }: Type) => (count > 1 ? plural : singular);

function populateChildren({ database, item, section }: Source): ItemSection[] {
  const type = findType(database, queryOf(section).typeId);
  if (!type) return [];
  return PROGRAMME_KINDS.map((kind) => {
    const found = database.objects(kind, { parent: item.id, type: type.id }) as EventObject[];
    const children = found.map((child) => {
      // A child without locations shows the first place of its parent, if the parent is found
      // under the child's own kind.
      const located = child.locations?.length ? child : find(database, kind, child.parent);
      return Object.assign(child, { room: firstPlace(database, located) });
    });
    const items = sortBy(children, 'start', 'orderingName', 'name');
    return { type: kind, title: type.plural, items };
  });
}

/** The people and institutions that act in the object in one role. */
function populateRoles({ database, item, section }: Source): ItemSection[] {
  const role = findType(database, queryOf(section).roleTypeId);
  if (!role) return [];
  const actors = sortBy(
    (item.roles ?? []).filter(({ type }) => type === role.id),
    'ordering',
  ).flatMap(({ actor }) => {
    // A role entry names its actor by id alone, so persons are searched first and then
    // institutions. An actor found in neither is left out.
    const person = find(database, 'Person', actor);
    const found = person ?? find(database, 'Institution', actor);
    return found ? [{ kind: person ? 'Person' : 'Institution', found }] : [];
  });
  // Counts the actors that were found, not the entries: two entries with one actor missing give
  // the singular. An empty section title falls back to the role's name too.
  const title = section.title || pluralFrom(actors.length, role);
  // All actors share one section, whose kind is that of the first. Without actors the kind is
  // undefined, but `addSection` drops the section then.
  return [{ type: actors[0]?.kind, title, items: actors.map(({ found }) => found) }];
}

/** The sessions in which the object acts. */
function populateRolesOf({ database, item, section }: Source): ItemSection[] {
  const role = findType(database, queryOf(section).roleTypeId);
  if (!role) return [];
  // `updateDb` writes these rows from the roles of each imported object, which spares a search
  // through all sessions for this actor.
  const rows = database.objects('RolesOf', { actorId: item.id, roleTypeId: role.id });
  const ids = rows.map(({ objectId }) => objectId);
  // The ids mix both kinds; each pass keeps those that it finds under its own kind.
  return PROGRAMME_KINDS.map((kind) => ({
    type: kind,
    title: section.title || role.reverse,
    items: sorted(findAll(database, kind, ids)),
  }));
}

type Reference = { _id: string | null; ordering: number | null };
type Related = {
  references: (item: EventObject) => readonly Reference[] | undefined;
  byOrdering?: true;
  alwaysPlural?: true;
};

/**
 * By the target of the section's type. Links and institutions are both referred to in `links`; the
 * lookup by kind in `populateRelated` tells them apart.
 */
const RELATED: Partial<Record<string, Related>> = {
  Place: { references: ({ locations }) => locations },
  Classifier: { references: ({ classifications }) => classifications, byOrdering: true },
  Link: { references: ({ links }) => links, byOrdering: true },
  Institution: { references: ({ links }) => links, alwaysPlural: true },
};

/** What the object itself refers to. */
function populateRelated({ database, item, section }: Source): ItemSection[] {
  const type = findType(database, queryOf(section).typeId);
  const related = ownMember(RELATED, type?.target);
  if (!type || !related) return [];
  const stored = related.references(item) ?? [];
  const references = related.byOrdering ? sortBy(stored, 'ordering') : stored;
  const kind = type.target as EventKind;
  // One list holds references of several types, so only objects that exist and have the section's
  // type stay. The title below goes by their number.
  const items = references.flatMap(({ _id }) => {
    const found = find(database, kind, _id);
    return found?.type === type.id ? [found] : [];
  });
  const label = related.alwaysPlural ? type.plural : pluralFrom(items.length, type);
  return [{ type: kind, title: section.title || label, items }];
}

/** What is classified under the object. */
function populateRelatedOf({ database, item, section }: Source): ItemSection[] {
  const type = findType(database, queryOf(section).typeId);
  if (!type?.target) return [];
  const kind = type.target as EventKind;
  const rows = database.objects('RelatedOf', { relatedId: item.id, objectKind: kind });
  const ids = rows.map(({ objectId }) => objectId);
  // The rows know an object's kind but not its type, so the type can be checked only once the
  // objects are loaded.
  const items = findAll(database, kind, ids).filter((found) => found.type === type.id);
  return [{ type: kind, title: section.title || type.plural, items: sorted(items) }];
}

function populateParent({ database, item }: Source): ItemSection[] {
  if (!item.parent) return [];
  // The stored parent is a bare id: it is looked for among the timeslots first, then among the
  // programme elements.
  const kind = PROGRAMME_KINDS.find((candidate) => find(database, candidate, item.parent));
  if (!kind) return [];
  const parent = find(database, kind, item.parent)!;
  // A parent whose type is gone is still shown, without a title.
  const title = findType(database, parent.type)?.singular ?? null;
  const items = [Object.assign(parent, { room: firstPlace(database, parent) })];
  return [{ type: kind, title, items, isParent: true }];
}

/**
 * Only the kinds that answer objects; `addSection` handles the others itself, and a kind that
 * neither knows adds nothing.
 */
const POPULATE: Partial<Record<string, (source: Source) => ItemSection[]>> = {
  children: populateChildren,
  roles: populateRoles,
  rolesOf: populateRolesOf,
  related: populateRelated,
  relatedOf: populateRelatedOf,
  parent: populateParent,
};

function formatInteractiveObj(section: Section): InteractivityEntry {
  const { feature } = queryOf(section);
  // Makes a name of the feature's id by raising its first letter: "chat" becomes "Chat".
  const name = feature ? feature[0].toUpperCase() + feature.slice(1) : '';
  return { id: feature, name, filled: true };
}

function formatEvaluationObj(section: Section): InteractivityEntry {
  const { name, setReminder, typeId } = queryOf(section);
  return { id: 'evaluations', name, filled: true, setReminder, typeId };
}

function addDetails(result: Sections, { database, item, section }: Source, type: Type) {
  const { previewType, icon } = type.params ?? {};
  // A type with two sections of this kind keeps the description of the last one.
  result.infoObj = { title: section.title, text: item.info, previewType, icon };
  const sponsorId = item.params?.sponsoredBy;
  if (sponsorId) result.sponsor = findById(database, sponsorId);
}

function addSection(result: Sections, source: Source, type: Type) {
  const { kind } = source.section;
  if (kind === 'details') addDetails(result, source, type);
  if (kind === 'interactive') result.interactivity.push(formatInteractiveObj(source.section));
  if (kind === 'evaluations') result.interactivity.push(formatEvaluationObj(source.section));
  const sections = ownMember(POPULATE, kind)?.(source) ?? [];
  // The one place where empty sections are dropped, so the functions above may answer them freely.
  result.sections.push(...sections.filter(({ items }) => items.length > 0));
}

/** What the object's type wants to be shown around it. A section that fails is left out. */
export function populateSections(database: EventDatabase, item: EventObject, type: Type): Sections {
  const result: Sections = { sections: [], interactivity: [] };
  for (const section of type.sections) {
    try {
      addSection(result, { database, item, section }, type);
    } catch (error) {
      // The loop goes on after the report, and what earlier sections added stays in the result.
      ErrorService.sendCrashReport({ error, context: 'Make Item' });
    }
  }
  return result;
}
