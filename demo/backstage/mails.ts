/*
 * Lists the letters kept in the demo's state, so that their links and codes can be used without a
 * mailbox.
 */
import type { DemoState } from '../state.ts';
import { escape, type Section } from './section.ts';

type Letter = DemoState['letters'][number];

const SUBJECTS: Record<string, string> = {
  confirm: 'Confirm your e-mail address',
  reset: 'Set a new password',
  invite: 'You are invited',
  deletion: 'Your code to delete the account',
  businessCard: 'Somebody has left a business card',
};

const PATHS: Record<string, string> = {
  confirm: 'account-confirmation',
  reset: 'reset',
  invite: 'invites',
};

function letterHtml({ to, about, token, used }: Letter, app: string): string {
  // Only subjects in `PATHS` become a link; for the others, such as `deletion`, the token itself
  // is shown.
  const path = PATHS[about];
  const link = `${app}/${path}?token=${encodeURIComponent(token)}`;
  const content = path
    ? `<a href="${escape(link)}">${escape(link)}</a>${used ? ' (used)' : ''}`
    : escape(token);
  return `<article><p>To ${escape(to)}</p><h3>${escape(SUBJECTS[about] ?? about)}</h3><p>${content}</p></article>`;
}

export const mails: Section = {
  title: 'E-mails',
  // `toReversed` copies, so the stored letters keep their order while the page starts with the
  // last one. An empty list joins to nothing and gives way to the notice.
  html: ({ letters }, app) =>
    letters
      .toReversed()
      .map((letter) => letterHtml(letter, app))
      .join('') || '<p>No e-mail has been sent yet.</p>',
};
