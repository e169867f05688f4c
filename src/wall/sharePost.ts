import { ErrorService } from '../app/ErrorService';
import { getCurrentEvent } from '../app/selectors';
import { store } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { shareText } from '../platform/services/share';
import type { SocialPost } from './wallRecords';

export async function sharePost({ message, image }: SocialPost): Promise<void> {
  const title = `${translate('socialWallShareFromTitle')} ${getCurrentEvent(store.getState()).name}`;
  const text = { title, subject: title, message: message ?? '', picture: image ?? undefined };
  try {
    if ((await shareText(text)) === 'copied') store.dispatch(setSnackbarMessage('Copied'));
  } catch (error) {
    ErrorService.sendCrashReport({ error, context: 'share' });
  }
}
