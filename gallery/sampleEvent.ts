/*
 * Opens a database for a given event size and fills it with generated content if it holds no
 * sessions yet. Importing the module also registers the bookmark call.
 */
import { eventLines } from '../demo/content/generateEvent.ts';
import type { EventSize } from '../demo/content/sizes.ts';
import { serveFeatureCalls } from '../src/app/testing/serveFeatureCalls';
import { ChangeImport } from '../src/content/installing/ChangeImport';
import { DatabaseManager } from '../src/content/DatabaseManager';
import type { EventDatabase } from '../src/content/schemas';
import { flipFavoriteFlag } from '../src/personal/flipFlag';

/**
 * Timeslot has to stay in this list: the check for a filled database counts those, and without
 * them each opening would import again.
 */
const KINDS = ['Type', 'Classifier', 'Place', 'Timeslot', 'Institution'];

serveFeatureCalls({
  toggleFavoriteItem: async ({ item, forceFlag }) =>
    (await flipFavoriteFlag(item, forceFlag))?.newFlag,
});

/** An event as if it were installed: rows are live, and bookmarks stay. */
export async function openSampleEvent(size: EventSize): Promise<EventDatabase> {
  // Goes before getInstance, which takes no id itself.
  await DatabaseManager.setEventId(`gallery-${size}`);
  const database = await DatabaseManager.getInstance();
  // Skipping the import on a filled database leaves earlier bookmarks alone.
  if (database.objects('Timeslot').length === 0) {
    const changes = new ChangeImport(database, true);
    const lines = [...eventLines({ seed: 1, size, release: 1 })];
    changes.add(lines.filter(({ objectClass }) => KINDS.includes(objectClass)));
    changes.apply();
  }
  return database;
}
