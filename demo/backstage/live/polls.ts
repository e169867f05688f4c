/*
 * Shows the polls of a session with their counts and lets a moderator steer them. Drawing reads
 * the session's poll set, and both actions change that set inside a callback given to
 * `changePolls`. A session without a set gets a short notice in place of the forms.
 */
import { changePolls, findPollSet } from '../../society/polls.ts';
import { escape } from '../section.ts';
import type { LiveSection } from './liveSection.ts';
import type { Poll, PollSet } from '../../state.ts';

const STATES = [
  ['open', 'Open'],
  ['closed', 'Closed'],
] as const;

function pollHtml({ id, title, active, PollOptions }: Poll, votes: PollSet['votes']): string {
  const counts = PollOptions.map(({ id: option }) => votes[option] ?? 0);
  // The highest count, not the sum: counts of 3, 1 and 0 give meters with a `max` of 3. The 1
  // keeps the `max` above zero while nobody has voted.
  const total = Math.max(1, ...counts);
  const rows = PollOptions.map(
    ({ text }, index) =>
      `<tr><td>${escape(text ?? '')}<td><meter max="${total}" value="${counts[index]}"></meter><td>${counts[index]}`,
  );
  return `<article><h3>${escape(title)}</h3><table>${rows.join('')}</table>
<form method="post" action="poll" class="row"><button name="poll" value="${id}" aria-pressed="${active}">${active ? 'Active' : 'Activate'}</button></form></article>`;
}

/** Opens and closes the voting, chooses the question that members see, and counts. */
export const polls: LiveSection = {
  title: 'Polls',
  html({ state }, { contentId }) {
    const set = findPollSet(state, contentId);
    if (!set) return '<p>This session has no polls.</p>';
    const buttons = STATES.map(
      ([value, name]) =>
        `<button name="state" value="${value}" aria-pressed="${set.state === value}">${name}</button>`,
    );
    return `<form method="post" action="voting" class="row">${buttons.join('')}</form>
${set.Polls.map((poll) => pollHtml(poll, set.votes)).join('')}`;
  },
  actions: {
    // `void` drops the value of the assignment, so that the callback returns nothing.
    voting: (demo, { contentId }, { state = '' }) =>
      changePolls(demo, contentId, (set) => void (set.state = state)),
    /** Pressed again, it leaves no question. */
    poll: (demo, { contentId }, { poll }) =>
      changePolls(demo, contentId, ({ Polls }) => {
        // One pass switches the pressed poll over and all others off, so a second active one
        // cannot remain. Ids are compared as text because form fields are strings.
        for (const one of Polls) one.active = String(one.id) === poll && !one.active;
      }),
  },
};
