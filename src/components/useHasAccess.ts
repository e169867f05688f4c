import { useIsFocused } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { useSelector } from 'react-redux';

import { getSignIn } from '../auth/authState';
import { getVisitor, mayOpen, mayOpenPage, type Lock } from '../content/mayOpen';

/**
 * What the screen may show. All of it is checked again when somebody else is there. But a sign-in
 * that has run out opens above it: until somebody comes back from there, the screen stays as it is,
 * with all that was typed.
 */
export function useHasAccess() {
  const now = useSelector(getVisitor);
  const hasExpired = useSelector(getSignIn) === 'expired';
  const isFocused = useIsFocused();
  const [visitor, setVisitor] = useState(now);
  if (visitor !== now && (isFocused || !hasExpired)) setVisitor(now);
  return useMemo(
    () => ({
      hasAccessToGroup: (lock: Lock) => mayOpen(lock, visitor),
      hasAccessToPage: (lock: Lock) => mayOpenPage(lock, visitor),
    }),
    [visitor],
  );
}
