import { escape, type Section } from './section.ts';

/** An organiser invites a person to an event: the letter is among the e-mails. */
export const invites: Section = {
  title: 'Invite somebody',
  html: ({ events }) => `<form method="post" action="/backstage/invite">
<label>First name <input name="firstName" value="Lena" required></label>
<label>Last name <input name="lastName" value="Voss" required></label>
<label>E-mail <input name="email" type="email" value="lena.voss@example.org" required></label>
<label>Event <select name="eventId">${events.map(({ id, name }) => `<option value="${id}">${escape(name)}</option>`).join('')}</select></label>
<button>Send the invite</button></form>`,
  actions: {
    invite({ state }, { firstName = '', lastName = '', email = '', eventId = '' }) {
      const token = `invite-${Object.keys(state.invites).length + 1}`;
      state.invites[token] = eventId;
      // Not escaped as JSON can be: the link is read byte by byte.
      const invite = JSON.stringify({ token, email, firstName, lastName, eventId });
      const plain = invite.replace(
        /[\u0080-\uffff]/g,
        (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`,
      );
      state.letters.push({ to: email, about: 'invite', token: btoa(plain) });
    },
  },
};
