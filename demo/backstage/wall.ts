/*
 * Writes on the social wall in the name of a chosen member, either a new post or a comment. The
 * form's lists come from the helpers of the news section, and the writing itself is left to
 * `addPost` and `addComment`.
 */
import { addComment, addPost } from '../answers/wall.ts';
import { eventOptions, memberOptions } from './news.ts';
import type { Section } from './section.ts';

/** Members of whom nobody plays one. */
export const wall: Section = {
  title: 'On the social wall',
  html: (state) => `<form method="post" action="/backstage/wall">
<label>As <select name="user">${memberOptions(state)}</select></label>
<label>In <select name="event">${eventOptions(state)}</select></label>
<label>Text <textarea name="message" rows="2" required>Who else is on the pier?</textarea></label>
<label>As <select name="kind"><option value="post">a new post</option><option value="comment">a comment on the newest post</option></select></label>
<button>Write</button></form>`,
  actions: {
    wall({ state }, { user, event = '', message = '', kind }) {
      const author = state.accounts.find(({ id }) => String(id) === user);
      // Takes the first post of the event, which is the newest only while `state.wall` keeps new
      // posts in front.
      const post = state.wall.find((one) => one.event === event);
      if (!author) return;
      if (kind !== 'comment') addPost(state, author.id, { event, message });
      else if (post) {
        // A comment needs a post to belong to; in an event without one nothing is written.
        const about = { post, verb: 'comment', push: 'commented on your post' } as const;
        addComment(state, author, about, { message });
      }
    },
  },
};
