import { createSelector } from '../app/deepEqual';
import { isSameId } from '../app/isSameId';
import {
  getCurrentUser,
  getInstallEventWithoutSigning,
  getIsAuthenticated,
  type WithAuth,
} from '../auth/authState';

/** Of a page, tile, link, tab or room. Nothing, or 0: it is open to all. */
export type Lock = string | number | false | null | undefined;

export type Visitor = {
  isMember: boolean;
  userGroups?: readonly { id: number | string }[] | null;
  /** They went on to the event without an account. */
  isLetIn?: boolean;
};

export const ANY_MEMBER = 'pravik';
/** Any other lock is the id of a group of members, as a number or its text. */
const FOR_ANY_MEMBER: readonly Lock[] = [ANY_MEMBER, 'pravikOnly', -1];

/** Who may open what: the one rule, whatever it is and whichever way leads there. */
export const mayOpen = (lock: Lock, { isMember, userGroups }: Visitor): boolean =>
  !lock ||
  (isMember &&
    (FOR_ANY_MEMBER.includes(lock) || (userGroups ?? []).some(({ id }) => isSameId(id, lock))));

/** An event's pages take whom it let in for a member, though of no group. */
export const mayOpenPage = (lock: Lock, visitor: Visitor): boolean =>
  mayOpen(lock, visitor.isLetIn ? { ...visitor, isMember: true } : visitor);

export const getVisitor = createSelector(
  [
    getIsAuthenticated,
    (state: WithAuth) => getCurrentUser(state).userGroups,
    getInstallEventWithoutSigning,
  ],
  (isMember, userGroups, isLetIn): Visitor => ({ isMember, userGroups, isLetIn }),
);
