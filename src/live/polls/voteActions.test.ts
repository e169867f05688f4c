/*
 * Checks what becomes of a vote when the sign-in changes before the server has answered. An
 * expired sign-in leaves the member the same, so the vote counts; a sign-out discards it for this
 * device.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { loggedOut, signInEnded } from '../../auth/authState';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { submitVote } from './voteActions';

runDemoServer();

const option = { id: 10, text: 'Both', order: 0 };
const poll = { id: 1, title: '', active: true, PollOptions: [option] };
const vote = submitVote({ poll, option, itemId: '', itemName: '', itemType: 'Timeslot' });

async function voteSlowly() {
  const store = createTestStore();
  await signIn();
  const answer = { path: '/pollAnswers', how: 'status', status: 200, body: { id: 1 } } as const;
  // The delay leaves time to change the sign-in while the vote is under way.
  await demo.misbehave({ ...answer, delay: 200 });
  // The promise travels inside an object: returned by itself, the async function would wait for
  // it, and the vote would be over too early.
  return { store, sent: store.dispatch(vote) };
}

test('who has voted has done so, though the sign-in runs out before the answer', async () => {
  const { store, sent } = await voteSlowly();
  store.dispatch(signInEnded());
  expect(await sent).toBe(true);
  // The first vote was recorded, so a second for the same poll is refused.
  expect(await store.dispatch(vote)).toBe(false);
});

test('a vote whose member signs out meanwhile is not the next member’s', async () => {
  const { store, sent } = await voteSlowly();
  store.dispatch(loggedOut());
  await signIn(4712);
  expect(await sent).toBe(false);
  // The first vote was not recorded and is no longer under way, so the next member can answer the
  // same poll.
  expect(await store.dispatch(vote)).toBe(true);
});
