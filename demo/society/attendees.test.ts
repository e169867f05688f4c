/*
 * Checks how people are found, shown and described, each test on a state of its own. The generated
 * attendees, the guests of live rooms and the accounts come from different sources, and the tests
 * hold them to the same lookup, findUser or findAttendees.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { profileFor } from '../answers/people.ts';
import { createState } from '../createState.ts';
import { findAttendees, findUser } from './attendees.ts';
import { EVENT_IDS } from './events.ts';
import { findVirtualSession, roomIds } from './virtualSessions.ts';

test('one of 15,000 is found by name and country; members show when they want to', () => {
  const state = createState({});
  const all = findAttendees(state, EVENT_IDS.congress);
  assert.equal(all.length, 15_000);
  assert.equal(new Set(all.map(({ id }) => id)).size, 15_000);
  const { firstName, lastName, more } = findUser(state, all[7_000].id)!;
  const country = (more!.Country as { name: string }).name;
  // Surname first and in capitals: neither word order nor case may matter to the search.
  const found = findAttendees(state, EVENT_IDS.congress, {
    search: `${lastName} ${firstName}`.toUpperCase(),
    country,
  });
  assert.ok(found.some(({ id }) => id === all[7_000].id) && found.length < 200);
  // Typed without the accent that the account's name carries. The account stays hidden until the
  // setting below, whose key has the form settingsKey builds.
  const search = { search: 'tomas keane' };
  assert.equal(findAttendees(state, EVENT_IDS.workshop, search).length, 0);
  state.eventSettings[`4712/${EVENT_IDS.workshop}`] = { visible: true };
  assert.deepEqual(
    findAttendees(state, EVENT_IDS.workshop, search).map(({ id }) => id),
    [4712],
  );
});

test('whoever speaks in a live room has a profile under the same name', () => {
  const state = createState({});
  const [contentId] = Object.values(roomIds(state.events[0]));
  const { VirtualEventUsers: people } = findVirtualSession(state, contentId!)!;
  // Without this an empty room would let the loop pass unchecked.
  assert.ok(people.length);
  for (const { UserId, User } of people)
    assert.equal(findUser(state, UserId)?.firstName, User.firstName);
});

test('only contacts see how to reach each other', () => {
  const state = createState({});
  const [ines, tomas] = state.accounts;
  tomas.more = { Contact: { phone: '555' } };
  // The keys themselves must be absent, not just undefined.
  assert.ok(!('email' in profileFor(state, ines, tomas)));
  assert.ok(!('Contact' in profileFor(state, ines, tomas)));
  state.friendships = [{ id: 1, users: [tomas.id, ines.id], status: 1, asker: ines.id }];
  const profile = profileFor(state, ines, tomas);
  assert.deepEqual([profile.email, profile.Contact], [tomas.email, { phone: '555' }]);
});
