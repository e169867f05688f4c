/*
 * Shares an item, or first asks whether it should go into the device's calendar. The choice is
 * offered for items with both a start and an end.
 */
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { getVisitor } from '../../content/mayOpen';
import type { DetailItem } from '../../content/queries/detailItem';
import { openPartsOf } from '../../content/queries/detailTabs';
import { shareItemDetails } from '../../personal/sharing/share';
import { showActionSheet, showAlert } from '../../platform/dialogs/dialog';
import { saveItemToCalendar } from '../../reminders/deviceCalendar';

async function addToCalendar(item: DetailItem): Promise<void> {
  try {
    // The visitor is read from the store at the moment of saving, and the entry is built from the
    // parts open to them, plus the room's name.
    const known = openPartsOf(item, getVisitor(store.getState()));
    const entry = await saveItemToCalendar({ ...known, location: item.room?.name });
    // A save that gives no entry ends without a message; one that throws shows an alert.
    if (entry) store.dispatch(setSnackbarMessage(translate('calendar_added')));
  } catch (error) {
    showAlert(translate('calendar'), (error as Error).message);
  }
}

/** What has a time can also go into the calendar. */
export function shareItem(item: DetailItem): void {
  if (!item.start || !item.end) {
    shareItemDetails(item);
    return;
  }
  const texts = ['shareDialogCancelButton', 'addToCalendar', 'share'];
  const options = texts.map((key) => translate(key));
  // The indexes follow the order of `texts`, so changing that order means changing these numbers.
  // Cancel, at 0, matches neither case and does nothing.
  showActionSheet({ options, cancelButtonIndex: 0 }, (index) => {
    if (index === 1) void addToCalendar(item);
    if (index === 2) shareItemDetails(item);
  });
}
