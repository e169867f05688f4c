/*
 * Holds two forms of the backstage page: one publishes news, the other sends a push message to a
 * member. Both fill their lists from the same state through the option helpers, two of which are
 * exported for other sections. The posted fields go on to `publishNews` and `sendPush`, and the
 * pushes kept in the state are listed below the second form with links that open the app.
 */
import { sendPush } from '../pushes.ts';
import { publishNews } from '../society/publishNews.ts';
import type { DemoState } from '../state.ts';
import { escape, type Section } from './section.ts';

/**
 * Escapes the text itself, so callers pass names as they are; escaping them before would show the
 * entities.
 */
const option = (value: string | number, text: string) =>
  `<option value="${value}">${escape(text)}</option>`;

export const memberOptions = ({ accounts }: DemoState) =>
  accounts.map(({ id, firstName, lastName }) => option(id, `${firstName} ${lastName}`)).join('');

export const eventOptions = ({ events }: DemoState) =>
  events.map(({ id, name }) => option(id, name)).join('');

/** The organiser publishes a message, which members also hear of by push. */
export const news: Section = {
  title: 'Publish news',
  html: (state) => `<form method="post" action="/backstage/news">
<label>Of <select name="owner">${option(state.society.id, 'the society')}${eventOptions(state)}</select></label>
<label>For <select name="user">${option('', 'everybody')}${memberOptions(state)}</select></label>
<label>Title <input name="subject" value="The boat trip leaves at four" required></label>
<label>Text <textarea name="body" rows="3">Meet at the pier. The boat does not wait.</textarea></label>
<button>Publish</button></form>`,
  actions: {
    // The typed text is escaped before it is wrapped, since `body` is HTML: `a < b` becomes `<p>a
    // &lt; b</p>`.
    news({ state }, { owner = '', user, subject = '', body = '' }) {
      const message = { owner, subject, body: `<p>${escape(body)}</p>` };
      // `user` is added only when a member was chosen; for everybody the key is left out. The form
      // sends text, hence `Number`.
      publishNews(state, { ...message, ...(user && { user: Number(user) }) });
    },
  },
};

/**
 * The keys are the values of the form and the `type` of the push; the texts complete a sentence,
 * after "somebody" in the form and after a name in the message.
 */
const KINDS: Record<string, string> = {
  chat: 'sent you a message',
  appointment: 'wants to meet you',
  contactSent: 'sent you a contact request.',
  contactAccept: 'accepted your contact request.',
};

/** The last ones, each as if it had been tapped while the app was closed. */
const sentPushes = ({ pushes }: DemoState, app: string) =>
  pushes
    .slice(-5)
    .toReversed()
    .map(
      ({ id, body }) =>
        `<article><h3>${escape(body)}</h3><p><a href="${app}/#push=${id}" target="_blank">Open the app with it</a></p></article>`,
    )
    .join('');

export const pushMessages: Section = {
  title: 'Push messages',
  html: (state, app) => `<form method="post" action="/backstage/push">
<label>To <select name="user">${memberOptions(state)}</select></label>
<label>About <select name="type">${Object.entries(KINDS)
    .map(([kind, text]) => option(kind, `somebody ${text}`))
    .join('')}</select></label>
<label>In <select name="event">${eventOptions(state)}</select></label>
<button>Send</button></form>${sentPushes(state, app)}`,
  actions: {
    push({ state }, { user, type = 'chat', event }) {
      // Only an appointment carries an `object`; the spread below leaves the key out for other
      // types.
      const object = type === 'appointment' ? { pravikId: 1 } : undefined;
      const data = { type, event, ...(object && { object }) };
      sendPush(state, { user: Number(user), body: `Tomás Keane ${KINDS[type]}`, data });
    },
  },
};
