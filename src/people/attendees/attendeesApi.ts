import { callForAnswer } from '../../app/requests/callApi';
import type { Country } from '../../components/lists/Countries';
import type { FullProfile } from '../../profile/usersApi';

export type AttendeeQuery = { search: string; country?: string };

const OF_EVENT = '/api/entities/chatAvailability';
const restrictions = { needsAuthenticatedUser: true };

/** The list says itself what is missing without a network. */
const hideAlert = true;

type CountryRow = { CountryId: number; 'Country.name': string; 'Country.localName': string };

export const attendeesApi = {
  /** One page of those who show in the event's list, and how many there are in all. */
  async getCurrentEventAttendees(eventId: string, page: number, query: AttendeeQuery) {
    const wanted = Object.entries({ page, search: query.search, country: query.country })
      .filter(([, value]) => value)
      .map(([name, value]) => `${name}=${encodeURIComponent(value!)}`);
    const [rows, total] = await callForAnswer<[{ User: FullProfile }[], number]>({
      apiConfig: {
        url: `${OF_EVENT}/attendees/event/${encodeURIComponent(eventId)}?${wanted.join('&')}`,
      },
      restrictions,
      hideAlert,
    });
    return { users: rows.map(({ User }) => User), total };
  },
  /** Where they come from. */
  async getCurrentEventAttendeesCountries(eventId: string): Promise<Country[]> {
    const rows = await callForAnswer<CountryRow[]>({
      apiConfig: { url: `${OF_EVENT}/visible/event/${encodeURIComponent(eventId)}/userCountries` },
      restrictions,
      hideAlert,
    });
    return rows.map((row) => ({
      id: row.CountryId,
      name: row['Country.name'],
      localName: row['Country.localName'],
    }));
  },
};
