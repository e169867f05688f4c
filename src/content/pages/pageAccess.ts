import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { openSignIn } from '../../app/openSignIn';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { isSecret } from '../../app/texts/validation';
import { showAlert } from '../../platform/dialogs/dialog';
import { getVisitor, mayOpen, mayOpenPage, type Lock } from '../mayOpen';
import { hidePasswordAlert, setPasswordAlert } from './accessRestrictionsState';

/** Lazy: loaded with the first page that asks, since the app's first screen waits for this file. */
const loadPasswords = () => import('./pagePasswords');

/** The prompt needs this long to leave the screen. */
const HIDING_DELAY = 500;

type AccessCheck = {
  accessRestrictions?: Lock;
  showLoginAlert?: boolean;
  showGroupAlert?: boolean;
  showOnboarding?: boolean;
  /** Lets in who went on to the event without an account, where any signed-in user may enter. */
  allowGuest?: boolean;
};

function askToSignIn({ showLoginAlert = false, showOnboarding = true }: AccessCheck) {
  if (showLoginAlert) {
    showAlert(
      translate('pageLoginRestrictionAlertTitle'),
      translate('pageLoginRestrictionAlertDescription'),
    );
  }
  if (showOnboarding) openSignIn({ params: { pageAccessSignInRequired: true } });
}

/** Tells the user what is missing, or opens the sign-in, when the answer is no. */
export function userHasAccessToPage(check: AccessCheck): boolean {
  const { accessRestrictions, showGroupAlert = true, allowGuest = false } = check;
  if (GENERATING_SCREENSHOTS || !accessRestrictions) return true;
  const visitor = getVisitor(store.getState());
  if ((allowGuest ? mayOpenPage : mayOpen)(accessRestrictions, visitor)) return true;
  if (!visitor.isMember) askToSignIn(check);
  else if (showGroupAlert) {
    showAlert(
      translate('pageAccessRestrictionAlertTitle'),
      translate('pageAccessRestrictionAlertDescription'),
    );
  }
  return false;
}

type ProtectedPage = { password: string; pageName: string; callback: () => void };

const hidePrompt = () => void store.dispatch(hidePasswordAlert());

async function submitPassword(entered: string, { password, pageName, callback }: ProtectedPage) {
  if (!isSecret(entered, password)) return translate('linkIncorrectPasswordTitle');
  const { rememberPagePassword } = await loadPasswords();
  await rememberPagePassword(pageName, password);
  hidePrompt();
  setTimeout(callback, HIDING_DELAY);
}

/** Calls back once the user has given the page's password, now or on an earlier visit. */
export async function handlePagePasswordProtection(page: ProtectedPage): Promise<void> {
  const { isRememberedPagePassword } = await loadPasswords();
  if (await isRememberedPagePassword(page.pageName, page.password)) {
    page.callback();
    return;
  }
  store.dispatch(
    setPasswordAlert({
      password: page.password,
      title: translate('pagePasswordRequiredAlertTitle'),
      subtitle: translate('pagePasswordRequiredAlertDescription'),
      placeholder: translate('pagePasswordRequiredAlertInputHint'),
      cancelButtonLabel: translate('pagePasswordRequiredAlertCancelButton'),
      confirmButtonLabel: translate('pagePasswordRequiredAlertConfirmButton'),
      onSubmit: (entered) => submitPassword(entered, page),
      onCancel: hidePrompt,
      onHide: hidePrompt,
    }),
  );
}
