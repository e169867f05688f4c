/*
 * Builds the web page for an evaluation form and opens it from the screen in front. The page gets
 * a script that posts the object's id once the form is sent; onMessage then remembers that,
 * removes the reminder and tells the caller.
 */
import { screenInFront } from '../../app/screenInFront';
import { store } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { REMINDERS } from '../../news/centre/notificationState';
import { rememberEvaluated } from '../../reminders/evaluated';
import { removeReminder } from '../../reminders/reminderActions';
import { constructEvaluationUrl, watchForSentForm } from './evaluationForm';

type EvaluationForm = {
  /** Of the form, as the object's type names it. */
  typeId: string;
  objectId: string;
  objectName: string;
  title: string;
  onSent?: () => void;
};

/** The form's page, which tells when it has been sent. */
export async function getEvaluationPage({ typeId, objectId, objectName, onSent }: EvaluationForm) {
  const userId = getLoggedUserId(store.getState());
  return {
    url: await constructEvaluationUrl(typeId, objectId, objectName, userId),
    injected: watchForSentForm(objectId),
    // A message with another id is ignored. For the right one, onSent is called without waiting
    // for the mark to be stored.
    onMessage: (sentFor: string) => {
      if (sentFor !== objectId) return;
      void rememberEvaluated(objectId);
      store.dispatch(removeReminder({ id: objectId }, REMINDERS.EVALUATION));
      onSent?.();
    },
  };
}

export async function openEvaluationForm(form: EvaluationForm): Promise<void> {
  // Taken before the await, since another screen may be in front by the time the page is ready.
  const screen = screenInFront();
  const page = await getEvaluationPage(form);
  screen.openNext({
    stackName: 'WebViewStack',
    screenName: 'WebView',
    params: { ...page, linkTitle: form.title },
  });
}
