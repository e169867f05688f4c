/*
 * Hands personal lists and single items to the device's way of sharing. Each exported function has
 * its message built as HTML, adds a subject and passes both to `share`, which turns the HTML into
 * plain text just before it is offered.
 */
import { offerToShare } from '../../app/offerToShare';
import { translate } from '../../app/texts/TranslationService';
import type { DetailItem } from '../../content/queries/detailItem';
import { toSharedText } from './sharedText';
import {
  getDetailsPageSharingMessage,
  getMyFavoritesSharingMessage,
  getMyNotesSharingMessage,
  getMyProgrammeSharingMessage,
} from './sharingMessages';

const share = (html: string, subject: string) =>
  offerToShare({ title: translate('share'), message: toSharedText(html), subject });

export const shareItemDetails = (item: DetailItem) =>
  share(getDetailsPageSharingMessage(item), item.name ?? '');

export const shareMyFavorites = (groups: Parameters<typeof getMyFavoritesSharingMessage>[0]) =>
  share(getMyFavoritesSharingMessage(groups), translate('personalMyFavoritesShareMessage'));

export const shareMyProgramme = (days: Parameters<typeof getMyProgrammeSharingMessage>[0]) =>
  share(getMyProgrammeSharingMessage(days), translate('personalMyProgrammeShareMessage'));

/**
 * Awaited, unlike the others: the objects and places behind the notes are looked up first.
 */
export const shareMyNotes = async (notes: Parameters<typeof getMyNotesSharingMessage>[0]) =>
  share(await getMyNotesSharingMessage(notes), translate('personalMyNotesShareMessage'));
