import type { ChatId, ChatMessage } from './chatRecords';

type Messages = Record<string, ChatMessage>;

export const REMOVED_TEXT = '__removed__';

/** A live message carries its time as its id. */
const timeOf = (messages: Messages, id: ChatId) => Number(messages[id]?.timestamp ?? id);

/**
 * Ids of one conversation's messages, newest first, each message once: one that came live is in the
 * archive under another id, but at the same microsecond. The ids of `first` win.
 */
export function joinMessages(
  messages: Messages,
  first: readonly ChatId[],
  others: readonly ChatId[],
): ChatId[] {
  const byTime = new Map<number, ChatId>();
  for (const id of [...first, ...others]) {
    const time = timeOf(messages, id);
    if (!byTime.has(time)) byTime.set(time, id);
  }
  return [...byTime].sort(([one], [other]) => other - one).map(([, id]) => id);
}

/** The same for one message. Most are the newest: the list is not searched further than needed. */
export function addMessage(messages: Messages, id: ChatId, ids: readonly ChatId[]): ChatId[] {
  const time = timeOf(messages, id);
  const others = ids.includes(id) ? ids.filter((other) => other !== id) : ids;
  const found = others.findIndex((other) => timeOf(messages, other) <= time);
  const place = found < 0 ? others.length : found;
  const isThere = found >= 0 && timeOf(messages, others[found]!) === time;
  return [...others.slice(0, place), id, ...others.slice(place + (isThere ? 1 : 0))];
}

/** Whether a message of this time is there already; `ids` are newest first. */
export function holdsTime(messages: Messages, ids: readonly ChatId[], time: number): boolean {
  const id = ids.find((other) => timeOf(messages, other) <= time);
  return id !== undefined && timeOf(messages, id) === time;
}

/** What came while the newest page was on its way is not in it. */
export function newerThan(messages: Messages, page: readonly ChatId[], ids: readonly ChatId[]) {
  const newest = Math.max(0, ...page.map((id) => timeOf(messages, id)));
  return ids.filter((id) => timeOf(messages, id) > newest);
}

/** By its sender or a moderator. */
export const isRemoved = ({ txt, removedFromUser, removedFromModerator }: ChatMessage) =>
  txt === REMOVED_TEXT || !!removedFromUser || !!removedFromModerator;

/** The newest one that nobody deleted. */
export const newestShown = (messages: Messages, ids: readonly ChatId[]): ChatId | undefined =>
  ids.find((id) => messages[id] && !isRemoved(messages[id]));
