/*
 * Draws a card that opens the captions screen of a session, or nothing unless the stored session
 * is on air and has captions switched on. Status and switch are read through the selector, so the
 * card comes and goes as the store changes.
 */
import { useSelector } from 'react-redux';

import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import type { AppState } from '../../app/store';
import { Card } from '../../components/cards/Card';
import { getVirtualSessionById } from '../virtualState';

/** Leads to the captions of a session while it has any. */
export function CaptionsCard({ itemId, itemName }: { itemId: string; itemName: string }) {
  const session = useSelector((state: AppState) => getVirtualSessionById(state, itemId));
  // An unknown session stops here too, as its status is undefined.
  if (session?.status !== 'broadcasting' || !session.showCaptions) return null;
  return (
    <Card
      title={translate('captionsTitle')}
      description={translate('captionsSubtitle')}
      submit
      submitLabel={translate('captionsButton')}
      onPress={() =>
        NavigationService.navigate({ screenName: 'Captions', params: { itemId, itemName } })
      }
    />
  );
}
