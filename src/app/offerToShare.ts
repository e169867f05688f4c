/*
 * Passes a text to the platform's share function without awaiting it: 'copied' brings a snackbar,
 * another outcome nothing, and a rejection an error alert.
 */
import { shareText, type SharedText } from '../platform/services/share';
import { ErrorService } from './ErrorService';
import { store } from './store';
import { setSnackbarMessage } from './uiState';

/** Opens the system's sheet and waits for nobody. */
export function offerToShare(text: SharedText): void {
  shareText(text).then(
    (outcome) => outcome === 'copied' && store.dispatch(setSnackbarMessage('Copied')),
    (error) => ErrorService.showErrorAlert({ error, context: 'share', message: 'errorMessage' }),
  );
}
