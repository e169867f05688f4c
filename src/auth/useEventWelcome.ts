import { useEffect } from 'react';
import { useSelector } from 'react-redux';

import { getNetworkInfo } from '../app/requests/networkState';
import { useTurn } from '../app/turns/useTurn';
import { openProfileStep } from '../links/openAuthStep';
import { openSignIn } from '../app/openSignIn';
import { getOnBoardingVisibility, getSignInCompleteVisibility } from './authState';

/** Once in each event guests are asked to sign in, and members to complete their profile. */
export function useEventWelcome(): void {
  // Neither can be finished without a network.
  const isOffline = useSelector(getNetworkInfo).isConnected === false;
  const asksGuest = useTurn('welcome', useSelector(getOnBoardingVisibility) && !isOffline);
  const asksMember = useTurn('profile', useSelector(getSignInCompleteVisibility) && !isOffline);
  useEffect(() => {
    if (asksGuest) openSignIn();
  }, [asksGuest]);
  useEffect(() => {
    if (asksMember) openProfileStep();
  }, [asksMember]);
}
