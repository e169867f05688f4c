import type { PushEvent } from '../../platform/services/push';
import { NOTIFICATION_TYPE } from '../centre/notificationState';

const { NEWS, CHAT, APPOINTMENT, CONTACT_REQUEST, CONTACT_ACCEPT } = NOTIFICATION_TYPE;
const { SOCIAL_FEED_LIKE, SOCIAL_FEED_COMMENT } = NOTIFICATION_TYPE;

const KINDS = [
  APPOINTMENT,
  CONTACT_REQUEST,
  CONTACT_ACCEPT,
  SOCIAL_FEED_LIKE,
  SOCIAL_FEED_COMMENT,
] as const;

export type Push = {
  id: string;
  text: string;
  /** Whatever is of no known kind is about a chat. */
  kind: typeof NEWS | typeof CHAT | (typeof KINDS)[number];
  /** The society's id when it is about the society's own news. */
  eventId?: string;
  newsId?: string;
  /** What names a post of the wall. */
  postObject?: string;
};

/** Ids go into addresses, where dots alone would lead elsewhere. */
const textOf = (value: unknown) =>
  typeof value === 'string' && /[^.\s]/.test(value) ? value : undefined;

/** Anything may stand in a message: only what is of the right form counts. */
export function readPush({ notification }: PushEvent): Push {
  const { notificationId, body, additionalData } = notification;
  const data = (additionalData ?? {}) as Record<string, unknown>;
  const newsId = textOf(data.openNews) ?? textOf(data.openTargeted);
  return {
    id: String(notificationId),
    text: typeof body === 'string' ? body : '',
    kind: newsId ? NEWS : (KINDS.find((kind) => kind === data.type) ?? CHAT),
    eventId: textOf(data.event),
    newsId,
    // The push service takes no colons.
    postObject: textOf(data.object)?.replace(/\s/g, ':'),
  };
}
