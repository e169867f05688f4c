import { ErrorService } from '../../app/ErrorService';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import type { DetailItem } from '../../content/queries/detailItem';
import { shareText } from '../../platform/services/share';
import { toSharedText } from './sharedText';
import {
  getDetailsPageSharingMessage,
  getMyFavoritesSharingMessage,
  getMyNotesSharingMessage,
  getMyProgrammeSharingMessage,
} from './sharingMessages';

/** Opens the system's sheet and waits for nobody. */
function share(html: string, subject: string): void {
  const text = { title: translate('share'), message: toSharedText(html), subject };
  shareText(text).then(
    (outcome) => outcome === 'copied' && store.dispatch(setSnackbarMessage('Copied')),
    (error) => ErrorService.showErrorAlert({ error, context: 'share', message: 'errorMessage' }),
  );
}

export const shareItemDetails = (item: DetailItem) =>
  share(getDetailsPageSharingMessage(item), item.name ?? '');

export const shareMyFavorites = (groups: Parameters<typeof getMyFavoritesSharingMessage>[0]) =>
  share(getMyFavoritesSharingMessage(groups), translate('personalMyFavoritesShareMessage'));

export const shareMyProgramme = (days: Parameters<typeof getMyProgrammeSharingMessage>[0]) =>
  share(getMyProgrammeSharingMessage(days), translate('personalMyProgrammeShareMessage'));

export const shareMyNotes = async (notes: Parameters<typeof getMyNotesSharingMessage>[0]) =>
  share(await getMyNotesSharingMessage(notes), translate('personalMyNotesShareMessage'));
