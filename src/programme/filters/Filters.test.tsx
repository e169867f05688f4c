/*
 * Renders the filter screen in a real navigator, with a test store and an event database, and
 * checks what it hands to its save callback. The database is filled once for both tests. Each test
 * then opens the screen afresh, which also empties the list of saved states, presses things by
 * their visible text and compares the names in what was saved.
 */
import '@shopify/flash-list/jestSetup';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen, userEvent } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import type { AppStore } from '../../app/store';
import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { Classifier } from '../../content/schemas';
import { createTestStore } from '../../root/testing/createTestStore';
import { defaultFilters, type ProgrammeFilterState } from '../programmeFilters';
import { Filters } from './Filters';

const event = 'filters-screen';
const Stack = createNativeStackNavigator();
/**
 * Classifiers per type. Eight and nine stand on either side of the limit for chips, and Empty has
 * none to choose from.
 */
const TYPES = { Topics: 8, Tracks: 9, Empty: 0, 'PROGRAMME ITEMS': 1 };

let store: AppStore;
let saved: ProgrammeFilterState[];

/**
 * Filters given here are laid over the defaults, so a test names only what differs.
 */
async function open(filters: Record<string, Classifier[]> = {}) {
  saved = [];
  const initialFilters = {
    ...defaultFilters,
    filters: { ...defaultFilters.filters, ...filters } as ProgrammeFilterState['filters'],
  };
  // The types include a repeated one, an empty one and one that the database lacks, to see which
  // of them become sections.
  const Screen = () => (
    <Filters
      defaultFilters={defaultFilters}
      initialFilters={initialFilters}
      filterTypes={['Tracks', 'Topics', 'Tracks', 'Empty', 'Missing', 'PROGRAMME ITEMS']}
      onFiltersSave={(state) => saved.push(state)}
    />
  );
  // The screen starts on top of another route, because showing the results goes back and needs
  // somewhere to go.
  await render(
    <Provider store={store}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
        <NavigationContainer initialState={{ routes: [{ name: 'Page' }, { name: 'CommonModal' }] }}>
          <Stack.Navigator>
            <Stack.Screen name="Page">{() => null}</Stack.Screen>
            <Stack.Screen name="CommonModal" component={Screen} />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  // The sections need the database, so the tests go on only when a heading from it has appeared.
  await screen.findByText('TOPICS');
}

const press = (label: string) => userEvent.press(screen.getByText(label));
/**
 * One entry for each save. Classifier filters show their names, others just their key, so a key
 * that was dropped on saving is missing here.
 */
const savedNames = () =>
  saved.map(({ filters }) =>
    Object.entries(filters).map(([name, chosen]) =>
      Array.isArray(chosen) ? `${name}: ${chosen.map((one) => one.name).join()}` : name,
    ),
  );

beforeAll(async () => {
  store = createTestStore();
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  database.write(() => {
    for (const [id, count] of Object.entries(TYPES)) {
      database.create('Type', { id, event, plural: id });
      for (let n = 1; n <= count; n++)
        database.create('Classifier', { id: `${id} ${n}`, event, type: id, name: `${id} ${n}` });
    }
  });
});

test('up to eight classifiers are chips, more of them have a list', async () => {
  await open();
  const headings = screen.getAllByRole('heading').map(({ children }) => children.join());
  // After the search come only Tracks and Topics, in the order of the page and once each: the
  // repeated, empty and missing types add no heading.
  expect(headings.slice(-3)).toEqual(['SEARCH', 'TRACKS', 'TOPICS']);
  expect(screen.queryByText('Tracks 1')).toBeNull();
  expect(screen.getByText('Tracks selector')).toBeOnTheScreen();
  // Topics 8 is pressed twice and so ends up off again, which leaves Topics 2.
  await press('Topics 8');
  await press('Topics 2');
  await press('Topics 8');
  await userEvent.type(screen.getByPlaceholderText('Search'), ' ');
  await press('Show results');
  // The search held just a space, and it is not among the saved keys.
  expect(savedNames()).toEqual([['programmeItems', 'Topics: Topics 2']]);
});

test('what the page wants at first becomes an ordinary choice', async () => {
  const database = await DatabaseManager.getInstance();
  await open({ DefaultClassifiers: [database.object('Classifier', 'Topics 3')!] });
  // Opening alone has saved once already, without the default classifiers; the second save, at
  // index 1, comes from the button.
  expect(savedNames()).toEqual([['programmeItems']]);
  await press('Show results');
  expect(savedNames()[1]).toEqual(['programmeItems', 'Topics: Topics 3']);
});
