import { useCallback } from 'react';
import { useSelector } from 'react-redux';

import { getCurrentUser, getIsAuthenticated } from '../auth/authState';

/** Id of a user group, as a number or its text. Nothing and 0 open to all, -1 to who is signed in. */
export type GroupValue = number | string | null | undefined;

/** Who may see a part of an object's details, or enter its virtual room. */
export function useHasAccess() {
  const isAuthenticated = useSelector(getIsAuthenticated);
  const { userGroups } = useSelector(getCurrentUser);
  const hasAccessToGroup = useCallback(
    (group: GroupValue): boolean => {
      if (!group) return true;
      if (!isAuthenticated) return false;
      if (group === -1) return true;
      const wanted = Number.parseInt(String(group), 10);
      return (userGroups ?? []).some(({ id }) => Number(id) === wanted);
    },
    [isAuthenticated, userGroups],
  );
  return { hasAccessToGroup };
}
