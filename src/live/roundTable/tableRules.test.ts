/*
 * Checks who is found as the host and how the others are ordered, with names that are missing,
 * equal or not even text.
 */
import type { VirtualEventUser } from '../virtualTypes';
import { getHost, getParticipants } from './tableRules';

/**
 * `UserId` is 100 more than `id`, so 109 below is the member with id 9 and 101 is the host.
 */
const sit = (id: number, lastName?: string, firstName?: string, role = 'roundTableParticipant') =>
  ({ id, UserId: 100 + id, role, User: { firstName, lastName } }) as VirtualEventUser;

const users = [
  sit(9, 'Sabri', 'Karim'),
  sit(1, 'Okeke', 'Ngozi', 'roundTableHost'),
  sit(7),
  sit(5, 'arai', 'Yuki'),
  sit(8, 'Arai', 'Ada'),
  sit(4, 'Sabri', 'Karim'),
  // Of an account that is gone, and of one whose name is no text.
  { ...sit(3), User: null } as unknown as VirtualEventUser,
  sit(2, 42 as unknown as string),
];

test('the participants sit by name, and a host leads them on the own device', () => {
  expect(getHost(users)?.id).toBe(1);
  const ids = (ownId?: number) => getParticipants(users, ownId).map(({ id }) => id);
  // 4 and 9 have the same name, so the lower id goes first; the nameless 3 and 7 come last. Host 1
  // is left out because 109 is somebody else.
  expect(ids(109)).toEqual([2, 8, 5, 4, 9, 3, 7]);
  expect(ids(101)).toEqual([1, 2, 8, 5, 4, 9, 3, 7]);
});
