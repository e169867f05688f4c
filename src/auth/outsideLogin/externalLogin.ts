/*
 * Opens an outside login in the browser and takes in the answer that comes back by a link. A
 * module-wide flag ties the two together: opening raises it, and the first answer uses it up. An
 * accepted answer either goes on without signing in or hands its user to the usual login
 * processing; everything else ends in an error alert.
 */
import { ErrorService } from '../../app/ErrorService';
import { screenInFront } from '../../app/screenInFront';
import type { AppThunk } from '../../app/store';
import { openLinkInNativeBrowser } from '../../links/openLinkInNativeBrowser';
import { closeInAppBrowser } from '../../platform/pages/openUrl';
import { fromBase64Latin1 } from '../../platform/storage/encoding';
import { setInstallEventWithoutSigning, type LoginResponse } from '../authState';
import { processLoginData } from '../signIn/signInActions';

/**
 * Against forged logins (CSRF): an answer that the app has not asked for may sign the user in to
 * somebody else's account.
 */
let isPending = false;

export function openExternalLogin(url: string, primaryColor?: string): Promise<void> {
  isPending = true;
  return openLinkInNativeBrowser({ url, primaryColor, willClose: true });
}

/**
 * Reads and lowers the flag in one go, so a second answer to the same login finds it false.
 */
function isExpected(): boolean {
  const wasPending = isPending;
  isPending = false;
  return wasPending;
}

type Answer = LoginResponse & { continueWithoutSigning?: boolean };

const readAnswer = (code: string) => JSON.parse(fromBase64Latin1(code)) as Answer;

/** What the organisation's page has sent back, by a link. */
export type LoginReturn = { code: string; error: string };

export const handleCustomLogin =
  ({ code, error }: LoginReturn): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const signIn = screenInFront();
    // `isExpected` stands first so that it runs whatever screen is in front: an answer that
    // arrives elsewhere is dropped and still uses up the login.
    if (!isExpected() || signIn.name !== 'AuthMainScreen') return;
    void closeInAppBrowser();
    try {
      // Thrown inside the `try`, so the organisation's error reaches the same alert as an
      // unreadable answer.
      if (!code) throw new Error(error);
      const answer = readAnswer(code);
      if (answer.continueWithoutSigning) {
        dispatch(setInstallEventWithoutSigning());
        signIn.close();
      } else if (answer.id && answer.token) {
        await dispatch(processLoginData(answer, signIn, { externalLogin: true }));
      } else throw new Error('The login answer names no user.');
    } catch (failure) {
      ErrorService.showErrorAlert({ error: failure, context: 'Handle custom login' });
    }
  };
