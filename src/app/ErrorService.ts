import { crash } from '../platform/services/crash';
import { showAlert } from '../platform/dialogs/dialog';
import { MissingKind } from '../platform/objectDatabase/schema';
import { isDiskFull } from '../platform/storage/isDiskFull';
import { getIsOnline } from './requests/networkState';
import { getIsEventLevel } from './selectors';
import { store } from './store';
import { translate } from './texts/TranslationService';

type Failure = { error: unknown; context?: string; showError?: boolean };

const messageOf = (error: unknown) => {
  const message = (error as { message?: unknown } | null | undefined)?.message;
  return typeof message === 'string' && message ? message : error;
};

const asText = (value: unknown) =>
  typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value);

function asError(error: unknown): Error {
  if (error instanceof Error) return error;
  try {
    return new Error(asText(error));
  } catch {
    return new Error('A failure that cannot be written as text');
  }
}

/** Who leaves an event while its content is read finds the society's database, which has fewer kinds. */
const hasOutlivedEvent = (error: unknown) =>
  error instanceof MissingKind && !getIsEventLevel(store.getState());

/** The one way to report a failure. `context` is a short English name of the operation. */
class Reporter {
  private alertIsVisible = false;

  sendCrashReport({
    error,
    context,
    componentStack,
  }: {
    error: unknown;
    context?: string;
    componentStack?: string;
  }): void {
    if (context || componentStack) crash.setContext('context', { context, componentStack });
    crash.capture(asError(error));
  }

  /** Says nothing while offline: every request fails then. */
  handleApiError({ error, context, showError = false }: Failure): void {
    if (!getIsOnline(store.getState())) return;
    this.sendCrashReport({ error: messageOf(error), context: context || 'API' });
    if (showError) this.showErrorAlert({ error, crashReport: false });
  }

  handleDBError({ error, context = 'DB', showError = false }: Failure): void {
    if (hasOutlivedEvent(error)) return;
    this.sendCrashReport({ error, context });
    if (showError) this.showErrorAlert({ error, crashReport: false });
  }

  showErrorAlert({
    error,
    crashReport = true,
    context,
    // A full disk is no fault of the server's.
    message = isDiskFull(error) ? 'notSavedMessage' : 'apiErrorMessage',
  }: {
    error: unknown;
    crashReport?: boolean;
    context?: string;
    /** The key of a text. */
    message?: string;
  }): void {
    if (crashReport) this.sendCrashReport({ error, context });
    if (this.alertIsVisible) return;
    this.alertIsVisible = true;
    const onPress = () => {
      this.alertIsVisible = false;
    };
    showAlert(translate('error'), translate(message), [{ text: translate('ok'), onPress }], {
      cancelable: false,
    });
  }
}

export const ErrorService = new Reporter();
