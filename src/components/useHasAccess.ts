import { useIsFocused } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { useSelector } from 'react-redux';

import { getSignIn } from '../auth/authState';
import { getVisitor, mayOpen, mayOpenPage, type Lock } from '../content/mayOpen';

/**
 * What the screen may show. All of it is checked again when somebody else is there. But when a sign-in
 * has run out, the next one opens above the screen once nobody is disturbed by it: until somebody comes
 * back from there, the screen stays as it is, with all that was typed.
 */
export function useHasAccess() {
  const now = useSelector(getVisitor);
  const hasExpired = useSelector(getSignIn) === 'expired';
  const isFocused = useIsFocused();
  const [visitor, setVisitor] = useState(now);
  const [wasCovered, setWasCovered] = useState(false);
  const isCovered = hasExpired && !isFocused;
  if (isCovered && !wasCovered) setWasCovered(true);
  if (visitor !== now && !isCovered && (wasCovered || !hasExpired)) setVisitor(now);
  if (!hasExpired && wasCovered) setWasCovered(false);
  return useMemo(
    () => ({
      hasAccessToGroup: (lock: Lock) => mayOpen(lock, visitor),
      hasAccessToPage: (lock: Lock) => mayOpenPage(lock, visitor),
    }),
    [visitor],
  );
}
