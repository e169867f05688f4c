import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { useHasAccess } from '../../components/useHasAccess';
import { userHasAccessToPage } from '../../content/pages/pageAccess';
import type { Page } from '../../content/schemas';
import { usePagePassword } from './usePagePassword';

/** "checking": nothing of the page may show yet. "asking": its password prompt is, or was, open. */
export type PageAccess = 'checking' | 'asking' | 'open' | 'closed';

type Options = {
  /** The page around it sees to all. */
  isChecked?: boolean;
  /** Its password was given on the way here. */
  hasPassword?: boolean;
  showLoginAlert?: boolean;
};

/** Tells the user what is missing once in the page's life, and only while it is in front. */
function useRestriction(page: Page | undefined, showLoginAlert: boolean): boolean {
  const accessRestrictions = page?.accessRestrictions;
  const mayEnter = useHasAccess().hasAccessToPage(accessRestrictions) || GENERATING_SCREENSHOTS;
  const wasTold = useRef(false);
  const isFocused = useIsFocused();

  useEffect(() => {
    if (!page || wasTold.current || (!mayEnter && !isFocused)) return;
    // Who has been in knows why it closes.
    wasTold.current = true;
    if (!mayEnter) userHasAccessToPage({ accessRestrictions, allowGuest: true, showLoginAlert });
  }, [page, accessRestrictions, mayEnter, isFocused, showLoginAlert]);

  return mayEnter;
}

/** Whether the page may show: its password comes first, then who may see it. */
export function usePageAccess(page: Page | undefined, options: Options = {}) {
  const { isChecked = false, hasPassword = false, showLoginAlert = false } = options;
  const { state, askAgain: askForPassword } = usePagePassword(
    isChecked || hasPassword ? undefined : page,
  );
  const password = hasPassword ? 'given' : state;
  const isWatched = !isChecked && password === 'given';
  const mayEnter = useRestriction(isWatched ? page : undefined, showLoginAlert);
  const decide = (): PageAccess => {
    if (isChecked) return 'open';
    if (password === 'asked') return 'asking';
    if (password === 'unknown') return 'checking';
    return mayEnter ? 'open' : 'closed';
  };
  const access = decide();
  const askToSignIn = () =>
    void userHasAccessToPage({ accessRestrictions: page?.accessRestrictions, allowGuest: true });
  return { access, askAgain: access === 'closed' ? askToSignIn : askForPassword };
}
