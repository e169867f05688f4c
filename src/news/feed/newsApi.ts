/*
 * Fetches news from the server: the published list of a society or an event, and the messages
 * meant for the signed-in user. The latter take two steps, first the ids and then the messages
 * that belong to them. Nothing is cached or sorted here; a failed request for a published list is
 * thrown on to the caller.
 */
import { callForAnswer } from '../../app/requests/callApi';
import { sendRequest } from '../../app/requests/httpClient';
import { CONFIGURATOR_URL } from '../../app/build/properties';
import { getStoredEvent } from '../../app/storage/storage';
import { translate } from '../../app/texts/TranslationService';
import type { Announcement } from './feedState';

type Targeted = { eventId: string; targetedMessagesIds: (number | string)[] };

/** A broken connection fails with its own error, a refusal with the given text. */
async function getPublished(ownerId: string, failureKey: string): Promise<Announcement[]> {
  // Encoding keeps an id with a slash or a question mark within its one path segment.
  const url = `${CONFIGURATOR_URL}/api/data/announcements/published/${encodeURIComponent(ownerId)}`;
  const { data } = await sendRequest({ url }).catch((error) => {
    throw error.response ? translate(failureKey) : error;
  });
  // The page of a hotel's network, say.
  if (!Array.isArray(data)) throw new Error('The news are not a list.');
  return data;
}

const getSocietyNewsFeed = (societyId: string) => getPublished(societyId, 'fetchSocietyNewsError');

async function getEventNewsFeed(eventId: string) {
  // Without an id the stored event's is used. If there is none either, the request still goes out,
  // with an empty last segment.
  const id = eventId || ((await getStoredEvent()) || undefined)?.id;
  return getPublished(id ?? '', 'fetchEventNewsError');
}

const getTargetedAnnouncements = (data: Targeted) =>
  callForAnswer<Announcement[]>({
    apiConfig: {
      method: 'POST',
      baseURL: CONFIGURATOR_URL,
      url: '/api/data/announcements/getTargeted/',
      data,
    },
    hideAlert: true,
  });

/** News that only the signed-in user gets. */
async function getTargetedMessages({ eventId }: { eventId: string }): Promise<Announcement[]> {
  const ids = await callForAnswer<unknown>({
    apiConfig: { url: 'api/entities/targetedMessages' },
    restrictions: { needsAuthenticatedUser: true },
    hideAlert: true,
  });
  // An empty list is an answer, not a failure: fetchNews then takes it that nothing is targeted
  // and adds none from the device. An answer that isn't a list counts the same.
  if (!Array.isArray(ids) || !ids.length) return [];
  return getTargetedAnnouncements({ eventId, targetedMessagesIds: ids });
}

/** As it is by now. */
const getAnnouncementById = (id: string) =>
  callForAnswer<Announcement>({
    apiConfig: {
      baseURL: CONFIGURATOR_URL,
      url: `api/data/announcement/${encodeURIComponent(id)}`,
    },
    restrictions: { needsAuthenticatedUser: true },
    hideAlert: true,
    customErrorHandler: true,
  });

export const newsApi = {
  getAnnouncementById,
  getSocietyNewsFeed,
  getEventNewsFeed,
  getTargetedMessages,
  getTargetedAnnouncements,
};
