import { NavigationService } from '../app/NavigationService';
import { store } from '../app/store';
import { getLoggedUserId } from '../auth/authState';
import { constructEvaluationUrl, rememberEvaluated, watchForSentForm } from './evaluationForm';
import { REMINDERS } from './notificationState';
import { cancelReminder } from './reminderActions';

type EvaluationForm = {
  /** Of the form, as the object's type names it. */
  typeId: string;
  objectId: string;
  objectName: string;
  title: string;
  /** Called when the member leaves the page, whether the form was sent or not. */
  onClose?: () => void;
};

/** The form's page, which tells when it has been sent. In a browser nobody can tell. */
export async function getEvaluationPage({ typeId, objectId, objectName }: EvaluationForm) {
  const userId = getLoggedUserId(store.getState());
  return {
    url: await constructEvaluationUrl(typeId, objectId, objectName, userId),
    injected: watchForSentForm(objectId),
    onMessage: (sentFor: string) => {
      if (sentFor !== objectId) return;
      void rememberEvaluated(objectId);
      store.dispatch(cancelReminder({ id: objectId }, REMINDERS.EVALUATION));
    },
  };
}

export async function openEvaluationForm(form: EvaluationForm): Promise<void> {
  const page = await getEvaluationPage(form);
  NavigationService.navigate({
    stackName: 'WebViewStack',
    screenName: 'WebView',
    params: { ...page, linkTitle: form.title, onWebViewClose: form.onClose },
  });
}
