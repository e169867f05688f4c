import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useStore } from 'react-redux';

import type { AppStore } from '../../app/store';
import type { Page } from '../../content/schemas';
import { getPasswordAlert } from '../../society/accessRestrictionsState';
import { handlePagePasswordProtection } from '../../society/pageAccess';

/** The prompt empties its field when it has left the screen. */
const HIDING_DELAY = 500;

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

async function promptClosed({ getState, subscribe }: AppStore): Promise<void> {
  const isOpen = () => !!getPasswordAlert(getState()).password;
  if (!isOpen()) return;
  await new Promise<void>((resolve) => {
    const unsubscribe = subscribe(() => {
      if (isOpen()) return;
      unsubscribe();
      resolve();
    });
  });
  await wait(HIDING_DELAY);
}

let lastTurn = Promise.resolve();

/** The app has one prompt: pages that open together ask one after the other. */
function askInTurn(store: AppStore, ask: () => Promise<void>): void {
  lastTurn = lastTurn
    .then(() => promptClosed(store))
    .then(ask)
    .then(() => promptClosed(store))
    .catch(() => undefined);
}

type PasswordState = 'unknown' | 'asked' | 'given';

const keyOf = (page: Page) => page.name || page.id;

/** A page behind another screen, such as the sign-in, asks when it is in front again. */
function useTries() {
  const navigation = useNavigation();
  const isPostponed = useRef(false);
  const [tries, setTries] = useState(0);
  useFocusEffect(
    useCallback(() => {
      if (isPostponed.current) setTries((count) => count + 1);
      isPostponed.current = false;
    }, []),
  );
  const mayAsk = useCallback(() => {
    isPostponed.current = !navigation.isFocused();
    return !isPostponed.current;
  }, [navigation]);
  return { tries, mayAsk };
}

/** Asks for the page's password, if it has one, and says how far that has come. */
export function usePagePassword(page: Page | undefined): PasswordState {
  const store = useStore() as AppStore;
  const { tries, mayAsk } = useTries();
  const [answer, setAnswer] = useState<{ pageName?: string; state: PasswordState }>({
    state: 'unknown',
  });
  const pageName = page && keyOf(page);
  const password = page?.isPasswordProtected ? (page.plainAccessPassword ?? '') : '';

  useEffect(() => {
    if (!pageName || !password) return;
    let isOpen = true;
    const tell = (state: PasswordState) => isOpen && setAnswer({ pageName, state });
    askInTurn(store, async () => {
      if (!isOpen || !mayAsk()) return;
      let isGiven = false;
      const callback = () => {
        isGiven = true;
        tell('given');
      };
      await handlePagePasswordProtection({ password, pageName, callback });
      if (!isGiven) tell('asked');
    });
    return () => {
      isOpen = false;
    };
  }, [store, pageName, password, tries, mayAsk]);

  if (!page) return 'unknown';
  if (!password) return 'given';
  return answer.pageName === pageName ? answer.state : 'unknown';
}
