/*
 * Checks that a page with missing or empty content shows a message. Each case writes one Page
 * record to the event's database, reads it back and hands it to ScreenRouter inside the store,
 * theme and navigation that screens expect. The message tells two situations apart: content that
 * has not come yet, and content that is gone.
 */
import '@shopify/flash-list/jestSetup';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { getAppColors } from '../app/selectors';
import { ThemeProvider } from '../components/theme/ThemeProvider';
import { DatabaseManager } from '../content/DatabaseManager';
import { createTestStore } from '../root/testing/createTestStore';
import { ScreenRouter } from './router/ScreenRouter';

const event = 'empty-pages';
const Stack = createNativeStackNavigator();

/**
 * Both texts must match in full, as a string given to findByText does not match a part.
 */
const NOT_YET = 'Nothing here yet...';
const GONE = 'This is no longer part of the event.';

// A row holds the content kind, its params and the expected text; the title prints the first two.
// The same kind can stand in several rows, as "list" does with and without a search.
test.each([
  ['list', { filter: { typeId: 'speaker' } }, NOT_YET],
  ['list', { filter: { typeId: 'speaker' }, hasSearch: true }, NOT_YET],
  ['menu', { items: [] }, NOT_YET],
  ['menu', { items: [{ screenName: 'never filled' }] }, NOT_YET],
  ['carrousel', { items: [{ imageId: 'gone' }] }, NOT_YET],
  ['now', {}, NOT_YET],
  ['of a newer server', {}, NOT_YET],
  ['object', {}, GONE],
  ['floorplan', { sections: [] }, NOT_YET],
  ['information', { webpageId: 'gone' }, NOT_YET],
  ['tabs', { items: [{ page: 'gone', name: 'Gone' }] }, GONE],
  ['sponsor', { sponsorId: 'gone' }, GONE],
])('%s %j', async (contentKind, params, text) => {
  const store = createTestStore();
  await DatabaseManager.setEventId(event);
  // The event must be set before this, so that the record and the database belong to the same one.
  const database = await DatabaseManager.getInstance();
  const record = { id: 'page', event, kind: 'Page', name: contentKind, contentKind, params };
  database.write(() => void database.create('Page', record));
  const page = database.object('Page', 'page')!;
  await render(
    <Provider store={store}>
      <ThemeProvider colors={getAppColors(store.getState())}>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="Page">{() => <ScreenRouter page={page} />}</Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  // findByText waits and retries, so a message that appears only after a later render is still
  // found.
  expect(await screen.findByText(text)).toBeOnTheScreen();
});
