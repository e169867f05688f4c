/*
 * Runs the way from the install button to the installed event: password, terms, sign-in,
 * attendance, then the installation itself. `install` begins at the first gate, while `open` goes
 * straight to the event. A sign-in interrupts the way: the context left in the store lets
 * `useResume` pick it up again at `installForUser`. When the details close, `isShown` turns false
 * and the context is reset, so answers that arrive late open nothing.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { useSelector, useStore } from 'react-redux';

import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { ErrorService } from '../../app/ErrorService';
import { openSignIn } from '../../app/openSignIn';
import { isEventInstalled } from '../../app/selectors';
import type { AppState, AppStore } from '../../app/store';
import {
  getEventInstallContext,
  getIsAuthenticated,
  resetRestrictions,
} from '../../auth/authState';
import { getInstallation } from '../../content/installing/installationsState';
import type { KnownEvent } from '../opening/eventEntry';
import {
  checkAttendance,
  installFirstTime,
  installOrOpen,
  restrictionOf,
  waitForSignIn,
} from './installActions';
import { getRelease } from './release';
import { needsTerms } from './useGatePrompts';

type Ask = (gate: 'password' | 'terms') => Promise<boolean>;

/** Leads past the event's gates, one after the other, and installs or opens it. */
export function useInstallation(event: KnownEvent, ask: Ask, displayInfo: boolean) {
  const { dispatch, getState } = useStore() as AppStore;
  const [isBusy, setIsBusy] = useState(false);
  // A ref and not state, so that work already under way reads the current value after each wait.
  const isShown = useRef(true);
  const hasAcceptedTerms = useRef(false);

  const attempt = (work: () => Promise<unknown>) =>
    work().catch((error: unknown) => ErrorService.showErrorAlert({ error, context: 'Open event' }));
  // `attempt` catches and shows any error, so the busy state ends after a failure too. For an
  // installation it ends once the run has begun, not when it is finished.
  const run = async (work: () => Promise<unknown>) => {
    setIsBusy(true);
    await attempt(work);
    setIsBusy(false);
  };
  const open = () => dispatch(installOrOpen(event, () => isShown.current));
  const installForUser = async () => {
    const restriction = restrictionOf(event);
    if (restriction && !getIsAuthenticated(getState())) {
      openSignIn();
      // Records the event's id and what it asks for, by which the details recognize their own
      // sign-in afterwards.
      return dispatch(waitForSignIn(event, restriction));
    }
    return run(async () => {
      const mayInstall = await dispatch(checkAttendance(event));
      // The attendance check may wait for the server, and the user can close the details in the
      // meantime.
      if (mayInstall && isShown.current) await dispatch(installFirstTime(event));
    });
  };
  const install = async () => {
    if (GENERATING_SCREENSHOTS) return run(open);
    // The password comes before the terms, and a refusal ends the attempt before anything is asked
    // of the server.
    if (event.hiddenPassword && !(await ask('password'))) return undefined;
    if (needsTerms(event)) {
      if (await ask('terms')) hasAcceptedTerms.current = true;
      if (!hasAcceptedTerms.current) return undefined;
    }
    return installForUser();
  };

  // Resumes behind the password and the terms, which were passed before the sign-in and aren't
  // asked again.
  useResume(event.id, installForUser);
  // An installed event with an update starts by itself, unless its details were asked for or a run
  // is already under way. For an event that isn't installed, this waits for the button.
  const begin = useEffectEvent(() => {
    const needsUpdate =
      isEventInstalled(getState(), event.id) && getRelease(getState(), event.id).needsUpdate;
    const isUnderWay = !!getInstallation(getState(), event.id);
    if (!isUnderWay && !displayInfo && needsUpdate) void attempt(open);
    // Whoever was invited may be signed in before the details are there.
    if (!getMayGoOn(getState(), event.id)) dispatch(resetRestrictions());
  });
  useLayoutEffect(() => {
    // Set again here because the cleanup turns it off, and the effect may run more than once for
    // the same component.
    isShown.current = true;
    begin();
    return () => {
      isShown.current = false;
      dispatch(resetRestrictions());
    };
  }, [dispatch, getState]);

  return { isBusy, install, open: () => run(open) };
}

function getMayGoOn(state: AppState, eventId: string): boolean {
  const { id, installImmediately } = getEventInstallContext(state);
  // A context without an id counts for whichever event is shown; one with an id counts for that
  // event alone.
  return !!installImmediately && (!id || id === eventId);
}

/** Goes on where the sign-in came between. */
function useResume(eventId: string, goOn: () => Promise<void>) {
  // The start of a single event's app goes on by itself.
  const mayGoOn = useSelector((state: AppState) => getMayGoOn(state, eventId)) && !IS_SINGLE_EVENT;
  const resume = useEffectEvent(() => void goOn());
  useEffect(() => {
    if (mayGoOn) resume();
  }, [mayGoOn]);
}
