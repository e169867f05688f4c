/*
 * Reads and saves the settings of one event, or of the society when no event id is given.
 */
import { callForAnswer } from '../app/requests/callApi';
import type { ChatAvailability } from './userSettingsState';

const SETTINGS = 'api/entities/chatAvailability';

export const userSettingsApi = {
  // The callers take a 400 as "no settings yet" and go on with defaults or create them, so it must
  // reach them as an error.
  getUserSettings: ({ eventId }: { eventId?: string }) =>
    callForAnswer<ChatAvailability>({
      apiConfig: { url: `${SETTINGS}/getInfo/event/${eventId || 'society'}` },
      restrictions: { needsAuthenticatedUser: true },
      customErrorHandler: true,
      // There are none yet.
      expectedStatus: 400,
      hideAlert: true,
    }),
  updateUserSettings: ({ data, hideAlert }: { data: ChatAvailability; hideAlert?: boolean }) =>
    callForAnswer<ChatAvailability>({
      apiConfig: { method: 'POST', url: `${SETTINGS}/update`, data },
      restrictions: { needsAuthenticatedUser: true },
      hideAlert,
    }),
};
