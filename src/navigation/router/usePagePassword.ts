import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { stateIs, store, type AppState } from '../../app/store';
import { useIsChosenTab } from '../../components/tabs/tabPages';
import { getPasswordAlert } from '../../content/pages/accessRestrictionsState';
import { handlePagePasswordProtection } from '../../content/pages/pageAccess';
import type { Page } from '../../content/schemas';
import { createQueue } from '../../platform/storage/queue';

/** The prompt empties its field when it has left the screen. */
const HIDING_DELAY = 500;

async function promptClosed(): Promise<void> {
  const isClosed = (state: AppState) => !getPasswordAlert(state).password;
  if (isClosed(store.getState())) return;
  await stateIs(isClosed);
  await new Promise((resolve) => setTimeout(resolve, HIDING_DELAY));
}

const inTurn = createQueue();

/** The app has one prompt: pages that open together ask one after the other. */
function askInTurn(ask: () => Promise<void>): void {
  const work = inTurn(async () => {
    await promptClosed();
    await ask();
    await promptClosed();
  });
  work.catch(() => undefined);
}

type PasswordState = 'unknown' | 'asked' | 'given';

const keyOf = (page: Page) => page.name || page.id;

/** Counts the reasons to ask anew: the user came back to the page, or to the screen that holds it. */
function useReturns(state: PasswordState): number {
  const isFocused = useIsFocused();
  const isInFront = useIsChosenTab() && isFocused;
  const [was, setWas] = useState({ isFocused, isInFront });
  const [returns, setReturns] = useState(0);
  if (was.isFocused !== isFocused || was.isInFront !== isInFront) {
    setWas({ isFocused, isInFront });
    // A prompt that was left comes back with its own tab only.
    const isBack = state === 'asked' ? isInFront && !was.isInFront : isFocused && !was.isFocused;
    if (isBack) setReturns(returns + 1);
  }
  return returns;
}

/**
 * Asks for the page's password, if it has one, and says how far that has come. A page whose prompt
 * was left, or that lay behind another screen, asks when the user comes back to it.
 */
export function usePagePassword(page: Page | undefined) {
  const navigation = useNavigation();
  const [requests, setRequests] = useState(0);
  const [answer, setAnswer] = useState<{ pageName?: string; state: PasswordState }>({
    state: 'unknown',
  });
  const pageName = page && keyOf(page);
  const password = page?.isPasswordProtected ? (page.plainAccessPassword ?? '') : '';
  const known = answer.pageName === pageName ? answer.state : 'unknown';
  const isGiven = !password || known === 'given';
  const returns = useReturns(known);

  useEffect(() => {
    if (!pageName || isGiven) return;
    let isOpen = true;
    const tell = (state: PasswordState) => isOpen && setAnswer({ pageName, state });
    askInTurn(async () => {
      if (!isOpen || !navigation.isFocused()) return;
      let isRemembered = false;
      const callback = () => {
        isRemembered = true;
        tell('given');
      };
      await handlePagePasswordProtection({ password, pageName, callback });
      if (!isRemembered) tell('asked');
    });
    return () => {
      isOpen = false;
    };
  }, [navigation, pageName, password, isGiven, returns, requests]);

  const state: PasswordState = !page ? 'unknown' : isGiven ? 'given' : known;
  return { state, askAgain: () => setRequests(requests + 1) };
}
