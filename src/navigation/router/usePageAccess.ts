import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';

import { getCurrentUser, getSignIn } from '../../auth/authState';
import { userHasAccessToPage } from '../../content/pages/pageAccess';
import type { Page } from '../../content/schemas';
import { usePagePassword } from './usePagePassword';

/** "checking": nothing of the page may show yet. "asking": its password prompt is, or was, open. */
export type PageAccess = 'checking' | 'asking' | 'open' | 'closed';

type Options = {
  /** The caller has checked already. */
  isChecked?: boolean;
  showLoginAlert?: boolean;
};

/** Tells the user what is missing once in the page's life, and only while it is in front. */
function useRestriction(page: Page | undefined, showLoginAlert: boolean) {
  const [mayEnter, setMayEnter] = useState<{ of?: string | null; answer: boolean }>();
  const wasTold = useRef(false);
  const signIn = useSelector(getSignIn);
  const { userGroups } = useSelector(getCurrentUser);
  const isFocused = useIsFocused();
  const accessRestrictions = page?.accessRestrictions;

  useEffect(() => {
    if (!page) return;
    // The sign-in stands above the page, which stays as it is until somebody comes back from there.
    if (signIn === 'expired' && !isFocused) return;
    const tells = isFocused && !wasTold.current;
    const answer = userHasAccessToPage({
      accessRestrictions,
      allowGuest: true,
      showGroupAlert: tells,
      showOnboarding: tells,
      showLoginAlert: tells && showLoginAlert,
    });
    // Who has been in knows why it closes.
    if (answer || tells) wasTold.current = true;
    setMayEnter({ of: accessRestrictions, answer });
  }, [page, accessRestrictions, signIn, userGroups, isFocused, showLoginAlert]);

  if (!page) return undefined;
  if (!accessRestrictions) return true;
  return mayEnter?.of === accessRestrictions ? mayEnter.answer : undefined;
}

/** Whether the page may show: its password comes first, then who may see it. */
export function usePageAccess(page: Page | undefined, options: Options = {}) {
  const { isChecked = false, showLoginAlert = false } = options;
  const { state: password, askAgain: askForPassword } = usePagePassword(
    isChecked ? undefined : page,
  );
  const mayEnter = useRestriction(password === 'given' ? page : undefined, showLoginAlert);
  const decide = (): PageAccess => {
    if (isChecked) return 'open';
    if (password === 'asked') return 'asking';
    if (password === 'unknown' || mayEnter === undefined) return 'checking';
    return mayEnter ? 'open' : 'closed';
  };
  const access = decide();
  const askToSignIn = () =>
    void userHasAccessToPage({ accessRestrictions: page?.accessRestrictions, allowGuest: true });
  return { access, askAgain: access === 'closed' ? askToSignIn : askForPassword };
}
