/*
 * Hands a post's text and picture to the app's share function, under a title that ends with the
 * name of the open event.
 */
import { offerToShare } from '../app/offerToShare';
import { getCurrentEvent } from '../app/selectors';
import { store } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import type { SocialPost } from './wallRecords';

export function sharePost({ message, image }: Pick<SocialPost, 'message' | 'image'>): void {
  const title = `${translate('socialWallShareFromTitle')} ${getCurrentEvent(store.getState()).name}`;
  // A post may lack either part: a missing message becomes an empty text, a missing image
  // undefined.
  offerToShare({ title, subject: title, message: message ?? '', picture: image ?? undefined });
}
