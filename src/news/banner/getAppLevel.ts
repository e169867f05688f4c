/** Where the user is, relative to the event that something belongs to. */
export const APP_LEVELS = {
  SOCIETY: 'SOCIETY',
  EVENT_SAME: 'EVENT_SAME',
  EVENT_DIFFERENT: 'EVENT_DIFFERENT',
} as const;

export type AppLevel = (typeof APP_LEVELS)[keyof typeof APP_LEVELS];

/** Where the user is, seen from a notification's event. */
export function getAppLevel(eventId?: string, currentEventId?: string | null): AppLevel {
  if (!currentEventId) return APP_LEVELS.SOCIETY;
  return eventId === currentEventId ? APP_LEVELS.EVENT_SAME : APP_LEVELS.EVENT_DIFFERENT;
}
