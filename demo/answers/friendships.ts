/*
 * Plays contacts between users, from request to acceptance or removal. A friendship is one entry
 * for both people: status 0 is an open request, 1 a contact, and `asker` tells who began. Sending
 * and accepting change the entry first and then tell the other side by push and notification.
 * Lists and counts are drawn from the same entries at each request.
 */
import { done, json, problem, type Asked, type Handler } from '../answer.ts';
import { isCutOff } from '../chat/chatState.ts';
import { sendPush } from '../pushes.ts';
import { findUser, isVisible } from '../society/attendees.ts';
import type { DemoState, Friendship } from '../state.ts';
import { notify } from './notifications.ts';
import { profileFor } from './people.ts';

/**
 * The order of the two doesn't matter. Without the check for two different ids, asking for oneself
 * would match any friendship of that user.
 */
const find = ({ friendships }: DemoState, one: number, other: number) =>
  friendships.find(({ users }) => one !== other && users.includes(one) && users.includes(other));

const otherOf = ({ users: [one, other] }: Friendship, userId: number) =>
  one === userId ? other : one;

/**
 * Open requests that the user received; those the user sent are left out.
 */
const requestsTo = ({ friendships }: DemoState, userId: number) =>
  friendships.filter(
    ({ users, status, asker }) => status === 0 && asker !== userId && users.includes(userId),
  );

/** The other one's phone and notification centre say what happened. */
function tell(state: DemoState, { user, body }: Asked, to: number, type: string) {
  // The words come from the caller: a push message `wants to connect` from Ann Lee reads `Ann Lee
  // wants to connect`, while the notification holds name and message apart.
  const { id: fromUserId, firstName, lastName } = user!;
  const { message } = body.push;
  const title = `${firstName} ${lastName}`;
  sendPush(state, { user: to, body: `${title} ${message}`, data: { type } });
  const params = { fromUserId, toUserId: to };
  notify(state, to, { type: 'friendship', title, subtitle: message, params });
}

/** Only the one who was asked can answer. */
function requestFrom({ user, body }: Asked, state: DemoState) {
  const friendship = find(state, user!.id, body.from);
  // A contact already accepted or a request that the user sent gives undefined, which the callers
  // answer with a 404.
  return friendship?.status === 0 && friendship.asker === body.from ? friendship : undefined;
}

export const friendshipAnswers: Record<string, Handler> = {
  getFriendship: ({ path, user }, state) => {
    const friendship = find(state, user!.id, Number(path.id));
    // No relation is a normal answer, an empty object.
    if (!friendship) return json({});
    const { id, status, asker } = friendship;
    return json({ id, status, action_user_id: asker });
  },
  sendFriendRequest: (asked, state) => {
    const { user, body } = asked;
    // Asking oneself is answered like an unknown user.
    if (!findUser(state, body.to) || body.to === user!.id) return problem(404, 'No such user');
    if (isCutOff(state.chat, user!.id, body.to)) return problem(403, 'One has blocked the other');
    // A request that is open in either direction counts as a relation too, so a pair never gets a
    // second entry here.
    if (find(state, user!.id, body.to)) return problem(409, 'There is a relation already');
    // The highest id counts, not the length: after 1 is removed from 1, 2, 3, the length would
    // lead to 3 again, while this gives 4.
    const id = state.friendships.reduce(
      (highest, friendship) => Math.max(highest, friendship.id),
      0,
    );
    state.friendships.push({ id: id + 1, users: [user!.id, body.to], status: 0, asker: user!.id });
    tell(state, asked, body.to, 'contactSent');
    return done;
  },
  acceptFriendRequest: (asked, state) => {
    const request = requestFrom(asked, state);
    if (!request) return problem(404, 'No such request');
    request.status = 1;
    tell(state, asked, request.asker, 'contactAccept');
    return done;
  },
  ignoreFriendRequest: (asked, state) =>
    requestFrom(asked, state) ? done : problem(404, 'No such request'),
  removeFriend: ({ user, body }, state) => {
    // Status and asker don't matter, so either side can end a contact or take away an open
    // request.
    const gone = find(state, user!.id, body.from);
    if (!gone) return problem(404, 'No such relation');
    // This puts a new array into the state, so handlers must read `state.friendships` afresh and
    // not hold on to the old one.
    state.friendships = state.friendships.filter((friendship) => friendship !== gone);
    return done;
  },
  getContacts: ({ user, query, server }, state) => {
    // Entries whose other side has no account are skipped, so these lists can be shorter than the
    // stored ones.
    const entriesOf = (friendships: Friendship[]) =>
      friendships.flatMap((friendship) => {
        const account = findUser(state, otherOf(friendship, user!.id), server);
        return account ? [{ friendship, profile: profileFor(state, user!, account) }] : [];
      });
    const contacts = state.friendships.filter(
      ({ users, status }) => status === 1 && users.includes(user!.id),
    );
    return json({
      friends: entriesOf(contacts).map(({ profile }) => ({
        ...profile,
        visibleOnRequestedEvent: isVisible(state, profile.id, query.eventId),
      })),
      pending: entriesOf(requestsTo(state, user!.id)).map(({ friendship, profile }) => ({
        ...profile,
        hasSeenFriendship: friendship.seen === true,
      })),
    });
  },
  markFriendshipAsSeen: ({ user, body }, state) => {
    for (const request of requestsTo(state, user!.id)) {
      // `asd` marks all open requests; any other value must be the id of the asker whose request
      // was seen.
      if (body.toMark === 'asd' || body.toMark === request.asker) request.seen = true;
    }
    return done;
  },
  // The answer is a bare number. A request never marked has no `seen` and counts as unseen.
  getUnseenRequestsCount: ({ user }, state) =>
    json(requestsTo(state, user!.id).filter(({ seen }) => !seen).length),
  reportUser: ({ body }, state) => (findUser(state, body.id) ? done : problem(404, 'No such user')),
  sendExhibitorBusinessCard: ({ body }, { letters }) => {
    // The card is kept among the letters, with its text in the `token` field.
    letters.push({ to: body.email, about: 'businessCard', token: body.message });
    return done;
  },
};
