/*
 * Renders the rating card on a real database file and checks that a rating which cannot be written
 * is replaced by the stored one. A second connection holds the write lock while five stars are
 * pressed.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { mkdtempSync, rmSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { Provider } from 'react-redux';

import { DatabaseManager } from '../../content/DatabaseManager';
import { createTestStore } from '../../root/testing/createTestStore';
import { TimeslotRating } from './TimeslotRating';

const EVENT = 'rated';
const Stack = createNativeStackNavigator();
const Card = () => <TimeslotRating itemId="tides" />;

let folder = '';
beforeEach(() => {
  // A fresh folder for each test keeps one test's database out of the next.
  folder = process.env.DATABASE_FOLDER = mkdtempSync(path.join(os.tmpdir(), 'rating-'));
});
afterEach(() => {
  delete process.env.DATABASE_FOLDER;
  rmSync(folder, { recursive: true });
});

const star = (count: number) => screen.findByRole('radio', { name: `${count} / 5` });

test('stars that the device cannot keep go back', async () => {
  const store = createTestStore();
  await DatabaseManager.setEventId(EVENT);
  await render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="card" component={Card} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const user = userEvent.setup();
  await user.press(await star(3));
  // Three stars must be on disk before the lock is taken, or there would be nothing to go back to.
  await (await DatabaseManager.getInstance()).saved();
  const other = new DatabaseSync(path.join(folder, `${EVENT}.realm`));
  // SQLite allows one writer at a time, so this open transaction blocks the app's own write until
  // the rollback.
  other.exec('BEGIN IMMEDIATE');
  await user.press(await star(5));
  await waitFor(async () => expect(await star(3)).toBeChecked());
  other.exec('ROLLBACK');
  other.close();
});
