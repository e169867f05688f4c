import { useEffect, useEffectEvent } from 'react';

import { AUTH_CONFIRMATION_CONTEXT } from '../../app/authSteps';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { removeData } from '../../app/storage/storage';
import { GO_TO_AFTER_LOGIN } from '../../app/storage/storageKeys';

const { REGISTER, FORGOT_PASSWORD } = AUTH_CONFIRMATION_CONTEXT;

/** These go on by a letter's link, perhaps after the app was closed. */
const WAITS_FOR_LETTER: (string | undefined)[] = [REGISTER, FORGOT_PASSWORD];

/** Whoever leaves the sign-in no longer wants the screen that asked for it. */
export function useForgetWanted(): void {
  const { type } = useRouteParams<'AuthMainScreen'>();
  const forget = useEffectEvent(() => {
    if (!WAITS_FOR_LETTER.includes(type)) void removeData(GO_TO_AFTER_LOGIN);
  });
  useEffect(() => () => forget(), []);
}
