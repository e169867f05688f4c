import { sortBy } from '../../platform/objectDatabase/sortBy';
import { withClassifiers, type ProgrammeTimeslot } from '../../content/queries/programmeQueries';
import { textSearch } from '../../content/queries/textSearch';
import type { EventDatabase, Timeslot } from '../../content/schemas';
import { chosenClassifiers, PROGRAMME_ITEM, type ProgrammeFilters } from '../programmeFilters';
import type { ProgrammeSection } from '../sections';

type Test = (session: Timeslot) => boolean;

/** Saved, if only these are wanted, and with a chosen classifier of each type. */
function choiceOf(filters: ProgrammeFilters): Test {
  const isForSaved = filters.programmeItems === PROGRAMME_ITEM.SAVED;
  const groups = chosenClassifiers(filters)
    .filter(([, chosen]) => chosen.length)
    .map(([, chosen]) => new Set<string | null>(chosen.map(({ id }) => id)));
  return ({ isFavorite, classifications }) =>
    (!isForSaved || isFavorite === true) &&
    groups.every((ids) => classifications.some(({ _id }) => ids.has(_id)));
}

/** Whether the names around the session have the words: of what it holds, and of who acts in it. */
function isFoundAround(
  database: EventDatabase,
  { id, roles }: Timeslot,
  { findsName }: ReturnType<typeof textSearch>,
): boolean {
  const actorOf = (actor: string | null) =>
    database.object('Person', actor) ?? database.object('Institution', actor);
  return (
    database.objects('Timeslot', { parent: id }).some(findsName) ||
    database.objects('Programelement', { parent: id }).some(findsName) ||
    roles.some(({ actor }) => findsName(actorOf(actor) ?? {}))
  );
}

/** The sessions of the day that fit, then what fits of the talks that any of its sessions hold. */
export function getMatches(
  database: EventDatabase,
  sections: readonly ProgrammeSection[],
  filters: ProgrammeFilters,
): ProgrammeTimeslot[] {
  const isChosen = choiceOf(filters);
  const search = textSearch(filters.searchQuery ?? '');
  const isFound: Test = (session) => search.isEmpty || search.finds(session);
  const sessions = sections
    .flatMap(({ data }) => data)
    .filter(
      (session) =>
        isChosen(session) && (isFound(session) || isFoundAround(database, session, search)),
    );
  const talks = sections
    // Time frames are no sessions: what begins in them stands for itself.
    .flatMap(({ id, data }) => data.filter(({ parent }) => parent === id))
    .flatMap(({ id }) =>
      database.objects('Timeslot', { parent: id }, (talk) => isChosen(talk) && isFound(talk)),
    );
  return [...sessions, ...withClassifiers(database, talks)];
}

/** What the filters leave of a day, by the plural names of the types. */
export function filterDay(
  database: EventDatabase,
  sections: readonly ProgrammeSection[],
  filters: ProgrammeFilters,
): Record<string, ProgrammeTimeslot[]> {
  const results = new Map<string, ProgrammeTimeslot[]>();
  for (const session of getMatches(database, sections, filters)) {
    const title = database.object('Type', session.type)?.plural ?? '';
    const others = results.get(title);
    if (others) others.push(session);
    else results.set(title, [session]);
  }
  return Object.fromEntries([...results].map(([title, found]) => [title, sortBy(found, 'start')]));
}
