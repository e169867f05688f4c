/*
 * Answers who attends an event, page by page, and from which countries they come. Both start from
 * `findAttendees`; only the rows of the asked page are turned into full profiles.
 */
import { json, problem, type Handler } from '../answer.ts';
import { findAttendees, findUser } from '../society/attendees.ts';
import { COUNTRIES } from '../society/countries.ts';
import { publicProfileOf } from './people.ts';

const PAGE = 50;

export const attendeeAnswers: Record<string, Handler> = {
  getCurrentEventAttendees: ({ path, query, server }, state) => {
    if (!state.events.some(({ id }) => id === path.eventId)) return problem(404, 'No such event');
    const found = findAttendees(state, path.eventId, query);
    // Page 1 covers indexes 0 to 49, page 2 covers 50 to 99.
    const start = (Number(query.page) - 1) * PAGE;
    const rows = found
      .slice(start, start + PAGE)
      .map(({ id }) => ({ User: publicProfileOf(state, findUser(state, id, server)!) }));
    // The count covers all matches, not just this page.
    return json([rows, found.length]);
  },
  getCurrentEventAttendeesCountries: ({ path }, state) => {
    // The set drops repeats; the order of the answer is that of `COUNTRIES`.
    const names = new Set(findAttendees(state, path.eventId).map(({ country }) => country));
    const countries = COUNTRIES.filter(({ name }) => names.has(name));
    return json(
      countries.map(({ id, name, localName }) => ({
        CountryId: id,
        'Country.name': name,
        'Country.localName': localName,
      })),
    );
  },
};
