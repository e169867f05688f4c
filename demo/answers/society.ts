/*
 * Answers the requests for what the society shows to everybody: its grid, settings, events, news
 * and an evaluation page, and takes in installations and usage samples. News goes out through
 * withPicture, which is given the server's address. The handlers read the shared demo state
 * directly, and the last three change its arrays in place, so that every holder of the state sees
 * the change.
 */
import { randomUUID } from 'node:crypto';
import { done, json, problem, type Handler } from '../answer.ts';
import { secretOf } from '../checkRequest.ts';
import { eventList, societyGrid } from '../society/grid.ts';
import { withPicture } from '../society/news.ts';
import { loginSettings } from '../society/society.ts';

/**
 * An answer with its own content type and bytes in place of JSON. Title and text are put in as
 * they are, so they must be ready HTML.
 */
const page = (title: string, text: string) => ({
  status: 200,
  content: {
    type: 'text/html; charset=utf-8',
    bytes: Buffer.from(
      `<!doctype html><meta name="viewport" content="width=device-width"><title>${title}</title>${text}`,
    ),
  },
});

/**
 * The form sends nothing to the server. On submit it reads objectId from the address's hash, where
 * slice(2) drops the "#" and one more character, as in "#?objectId=5". It then leaves a cookie
 * named after the id, posts the id to the surrounding window and thanks the user; "return false"
 * stops the browser from loading a new page.
 */
const EVALUATION = `<style>body{font:16px/1.5 system-ui,sans-serif;color:#1f2a2c;max-width:40rem;margin:1.5rem auto;padding:0 1rem}
h2{font-size:1.25rem}textarea{font:inherit;box-sizing:border-box;width:100%;padding:.5rem;border:1px solid #b9c0c6;border-radius:6px}
button{font:inherit;padding:.6rem 1.5rem;border:0;border-radius:6px;background:#12474d;color:#fff}</style>
<form onsubmit="const id=new URLSearchParams(location.hash.slice(2)).get('objectId');document.cookie=encodeURIComponent(id)+'=sent; path=/';parent.postMessage({message:id},'*');this.innerHTML='Thank you!';return false">
<h2>How was it?</h2><p><label>Your words<br><textarea rows="5"></textarea></label></p><button>Send</button></form>`;

export const societyAnswers: Record<string, Handler> = {
  loadSocietyData: ({ server }, state) => json(societyGrid(state, server)),
  getAuthSettings: ({ server }, { society, signInWay }) =>
    json(loginSettings(society, server, signInWay)),
  loadEventListData: ({ path, server }, { society, events, today }) =>
    path.societyId === society.id
      ? json({ events: eventList(events, server, today) })
      : problem(404, 'Unknown society'),
  getPublishedNews: ({ path, server }, { news, targeted }) => {
    // News that is targeted at somebody must not appear in the public list, so the ids from all
    // the targeted lists are gathered first. If these are ["n1"] and ["n1", "n2"], both messages
    // are left out.
    const addressed = new Set(Object.values(targeted).flat());
    const published = news.filter(
      ({ _id, event }) => event === path.ownerId && !addressed.has(_id),
    );
    return json(published.map(withPicture(server)));
  },
  getTargetedAnnouncements: ({ body, server }, { news }) => {
    // The ids come from the app; those that are unknown or belong to another event are dropped
    // silently.
    const asked = news.filter(
      ({ _id, event }) => event === body.eventId && body.targetedMessagesIds.includes(_id),
    );
    return json(asked.map(withPicture(server)));
  },
  getAnnouncementById: ({ path, server }, { news }) => {
    const message = news.find(({ _id }) => _id === path.id);
    return message ? json(withPicture(server)(message)) : problem(404, 'No such message');
  },
  constructEvaluationUrl: () => page('Evaluation', EVALUATION),
  createInstallation: ({ body }, { installations }) => {
    const _id = randomUUID();
    // _id comes after the spread so that it replaces any _id in the body. The secret is derived
    // from it and must belong to the same id.
    const record = { ...body, _id, secret: secretOf(_id) };
    installations.push(record);
    return json(record);
  },
  updateInstallation: ({ body }, { installations }) => {
    const others = installations.filter(({ _id }) => _id !== body._id);
    // The array is emptied and refilled, because assigning to the destructured name would leave
    // the state as it was. The updated record moves to the end, and one with an unknown id is
    // simply added.
    installations.splice(0, Infinity, ...others, body);
    return json(body);
  },
  sendSamples: ({ body }, { samples }) => {
    samples.push(...body.analyticSamples);
    return done;
  },
};
