// A page with one session's row, which opens its details as often as they are measured.
import { registerRootComponent } from 'expo';
import { useEffect, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { Provider } from 'react-redux';

import { eventLines } from '../../demo/content/generateEvent.ts';
import { CUSTOMERS } from '../../gallery/customers';
import { navigationRef } from '../../src/app/NavigationService';
import { NavigationWithAnalytics } from '../../src/app/NavigationWithAnalytics';
import { ListItem } from '../../src/components/rows/ListItem';
import { ThemeProvider } from '../../src/components/theme/ThemeProvider';
import { ChangeImport } from '../../src/content/installing/ChangeImport';
import { DatabaseManager } from '../../src/content/DatabaseManager';
import type { EventDatabase, Timeslot } from '../../src/content/schemas';
import { DetailsScreen } from '../../src/details/item/DetailsScreen';
import { createStack } from '../../src/navigation/createStack';
import { connectFeatures } from '../../src/root/connectFeatures';
import { createUnrestoredStore } from '../../src/root/createStore';

const store = createUnrestoredStore();
connectFeatures();

const { colors } = CUSTOMERS[1]!;

const Stack = createStack();

/**
 * Opens the database that both measurements read. The event's id is set before the instance is
 * asked for. One timeslot is taken as proof of an earlier import, so a page loaded again with its
 * data still there skips the import. Otherwise the generated event goes in as a whole.
 */
async function openEvent(): Promise<EventDatabase> {
  await DatabaseManager.setEventId('bench');
  const database = await DatabaseManager.getInstance();
  if (database.objects('Timeslot').length > 0) return database;
  const changes = new ChangeImport(database, true);
  changes.add([...eventLines({ seed: 1, size: 'studio', release: 1 })]);
  changes.apply();
  return database;
}

/** After the frame that is being made. */
const drawn = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/**
 * Looks only inside the wrapper that `Details` puts around the screen, so the same words in the
 * row can't end the wait in `measureDetails` too early.
 */
const details = () => document.querySelector('[data-testid=details]')?.textContent ?? '';

/** Shortly after a frame the browser holds the next one back: both measurements begin at rest. */
const rest = () => new Promise((resolve) => setTimeout(resolve, 500));

/** From the tap on the row to the frame with the title and the first section. */
async function measureDetails() {
  const row = document.querySelector<HTMLElement>('[data-testid=row] [role=button]')!;
  await rest();
  const start = performance.now();
  row.click();
  // Looks once a frame, so the time is exact to about a frame. The phrase has to stand in the
  // details of the session that `Row` picks by the shorter 'talks and time'; otherwise this loop
  // has no end.
  while (!details().includes('talks and time for questions')) await drawn();
  // Taken before the second rest, whose half second therefore doesn't count. That rest lets
  // sections that are drawn later come in before the texts are collected.
  const time = performance.now() - start;
  await rest();
  const screens = [...document.querySelectorAll<HTMLElement>('[data-testid=details] [dir=auto]')];
  const texts = screens.map(({ textContent }) => textContent ?? '');
  // Back to the row, which the next call has to find and press again.
  navigationRef.goBack();
  return { time, texts };
}

/**
 * Set by the effect in `Row`, so that `measureBare` can change that component's state from
 * outside.
 */
let showTexts: (texts: string[]) => void;

/** The session and all that its details name. */
function readPlainly(database: EventDatabase, id: string) {
  // Only the number of entries is returned, and an object that isn't found still counts, as
  // undefined. Three entries are fixed: a session with two roles, one place, one classifier and
  // one child session gives 3 + 5 = 8, just enough for `measureBare`.
  const session = database.object('Timeslot', id)!;
  return [
    session.name,
    database.object('Type', session.type)?.singular,
    database.object('Timeslot', session.parent)?.name,
    ...session.roles.map(({ actor }) => database.object('Person', actor)?.name),
    ...session.locations.map(({ _id }) => database.object('Place', _id)?.name),
    ...session.classifications.map(({ _id }) => database.object('Classifier', _id)?.name),
    ...database.objects('Timeslot', { parent: id }).map(({ name }) => name),
  ].length;
}

/** The same objects and texts without any of our components. */
async function measureBare(texts: string[]) {
  const database = await DatabaseManager.getInstance();
  await rest();
  // The clock covers both the reading and the drawing, but not the fetching of the database
  // instance.
  const start = performance.now();
  if (readPlainly(database, sessionId) < 8) throw new Error('The session has too little to show.');
  showTexts(texts);
  await drawn();
  const time = performance.now() - start;
  // Empties the list and waits for that frame once the time is taken, so that the next run starts
  // without these texts.
  showTexts([]);
  await drawn();
  return time;
}

let sessionId = '';

function Row() {
  const [session, setSession] = useState<Timeslot>();
  const [texts, setTexts] = useState<string[]>([]);
  useEffect(() => {
    showTexts = setTexts;
    void openEvent().then((database) => {
      const found = database
        .objects('Timeslot')
        .find(({ info }) => info?.includes('talks and time'));
      sessionId = found!.id;
      setSession(found);
      // Comes last because the bench takes the presence of `measureDetails` as its signal to
      // start: by now the event is imported, and `showTexts` and `sessionId` are set.
      Object.assign(globalThis, { measureDetails, measureBare });
    });
  }, []);
  return (
    <ScrollView>
      <View testID="row">{session && <ListItem item={session} />}</View>
      {texts.map((text, index) => (
        <Text key={index}>{text}</Text>
      ))}
    </ScrollView>
  );
}

const Details = () => (
  <View testID="details" style={{ flex: 1 }}>
    <DetailsScreen />
  </View>
);

/**
 * The stack runs without animation, so no transition becomes part of the measured time.
 */
function Page() {
  return (
    <Provider store={store}>
      <ThemeProvider colors={colors}>
        <View style={{ width: innerWidth, height: innerHeight }}>
          <NavigationWithAnalytics>
            <Stack.Navigator screenOptions={{ animation: 'none' }}>
              <Stack.Screen name="row" component={Row} />
              <Stack.Screen name="detail" component={Details} />
            </Stack.Navigator>
          </NavigationWithAnalytics>
        </View>
      </ThemeProvider>
    </Provider>
  );
}

registerRootComponent(Page);
