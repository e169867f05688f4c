import { notify } from '../answers/notifications.ts';
import { sendPush } from '../pushes.ts';
import type { DemoState } from '../state.ts';

export type News = {
  /** The event's id, or the society's. */
  owner: string;
  subject: string;
  /** HTML */
  body: string;
  pinned?: boolean;
  /** The one member whom it is meant for. */
  user?: number;
};

/** Publishes a message, and tells the members of it. */
export function publishNews(state: DemoState, { owner, user, ...message }: News): void {
  const { news, targeted, accounts } = state;
  const _id = `news-${news.length}-${Date.now()}`;
  news.push({ ...message, _id, event: owner, date: new Date().toISOString() });
  if (user !== undefined) targeted[user] = [...(targeted[user] ?? []), _id];
  const receivers = user === undefined ? accounts.map(({ id }) => id) : [user];
  const { subject: title, body: subtitle } = message;
  for (const id of receivers)
    notify(state, id, { type: 'news', title, subtitle, params: { newsId: _id } });
  sendPush(state, {
    user,
    event: owner === state.society.id ? undefined : owner,
    body: title,
    data: { [user === undefined ? 'openNews' : 'openTargeted']: _id, event: owner },
  });
}
