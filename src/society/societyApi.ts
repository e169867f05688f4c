/*
 * Fetches the society's grid from the configurator and its event list from the studio, checks that
 * each answer holds a list, and passes that list through `readEntries`. A failed request or check
 * rejects the promise, so callers have to handle it.
 */
import { sendRequest } from '../app/requests/httpClient';
import { CONFIGURATOR_URL, PARENT_ID, ZUVO_STUDIO_URL } from '../app/build/properties';
import { readEntries } from './readEntries';
import type { EventListEntry, SocietyGridEntry, SocietySettings } from './societyState';

/** One entry of kind "settings", every other one a `SocietyGridEntry`. */
export type Grid = (SocietyGridEntry | ({ kind: 'settings' } & SocietySettings))[];

/** The home shows nothing but a spinner until then. */
const PATIENCE = 30_000;

async function getJson(url: string) {
  const { data } = await sendRequest({ url, timeout: PATIENCE });
  return data;
}

async function getGrid(): Promise<Grid> {
  const grid = await getJson(`${CONFIGURATOR_URL}/api/events/latest/grid`);
  if (!Array.isArray(grid)) throw new Error('The society grid is not a list.');
  return readEntries(grid);
}

async function getEventList(): Promise<EventListEntry[]> {
  const answer = await getJson(`${ZUVO_STUDIO_URL}/event/${PARENT_ID}/eventList`);
  // An empty answer becomes `{}` and so ends in the error below, not in a TypeError from
  // destructuring.
  const { events } = (answer || {}) as { events?: EventListEntry[] };
  if (!Array.isArray(events)) throw new Error('The event list holds no events.');
  return readEntries(events);
}

export const societyApi = { getGrid, getEventList };
