/*
 * Checks which buttons, times and texts the detail headers show for each kind of item. The items
 * are built by dataOf from a few fields, rendered inside a store and a navigator by showHeader,
 * and then looked up by role or text. Both Header and VirtualHeader go through the same
 * showHeader, which waits for the item's name before a test goes on.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';

import type { DetailItem } from '../../content/queries/detailItem';
import { createTestStore } from '../../root/testing/createTestStore';
import { Header } from './Header';
import { VirtualHeader } from './VirtualHeader';

const Stack = createNativeStackNavigator();

const POSTER = { name: 'Poster', url: 'https://orvane.example.org/poster.pdf' };
/** Without an event times are those of the machine. */
const at = (time: string) => new Date(`2027-03-04T${time}`).toISOString();
const TIMES = { start: at('09:00'), end: at('10:30') };
const REGISTRATION = { registrationRequired: true, registrationUrl: 'https://orvane.example.org/' };
const CHECK_IN = [{ id: 'checkin', name: 'Checkin', filled: true }];

/**
 * Fills in only the fields these tests rely on; the cast hides that the rest of a DetailItem is
 * absent. Fields given by a test come last and win over the defaults.
 */
const dataOf = (item: object) =>
  ({ id: 'o', name: 'Salt marshes', objectType: { id: 't' }, ...item }) as unknown as DetailItem;

/**
 * The empty poster stands for an item without one, so only a test about posters has to pass it.
 */
const show = (item: object, posterPdf = { name: '', url: '' }) =>
  showHeader(<Header data={dataOf(item)} posterPdf={posterPdf} />);

/**
 * The headers sit inside a real stack screen because they may use navigation and the store. A
 * second call in one test renders anew, and screen then refers to the latest rendering.
 */
async function showHeader(header: ReactElement) {
  await render(
    <Provider store={createTestStore()}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="detail">{() => header}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  await screen.findAllByRole('heading', { name: 'Salt marshes' });
}

// Each row names buttons that must be present; further buttons would not fail it. A registration
// address, for instance, is expected to bring Register, but the row does not say that Save is
// gone.
test.each<[string, object, string[]]>([
  ['Timeslot', TIMES, ['Save', 'Note']],
  ['Timeslot', { ...TIMES, isFavorite: true, notesContent: 'Ask' }, ['Saved', 'Edit note']],
  ['Timeslot', { ...TIMES, params: REGISTRATION }, ['Register', 'Note']],
  ['Timeslot', { ...TIMES, interactivity: CHECK_IN }, ['Check in', 'Save', 'Note']],
  ['Programelement', {}, ['Save', 'Note']],
  ['Person', {}, ['Save', 'Note']],
  ['Institution', {}, ['Save', 'Note']],
  ['Classifier', {}, ['Save']],
  ['Classifier', { notesContent: 'Ask' }, ['Save', 'Edit note']],
  ['Place', { notesContent: 'Ask' }, ['Edit note']],
])('the header of a %s with %j has the buttons %j', async (kind, fields, buttons) => {
  await show({ kind, ...fields });
  // The pattern is tied to the end of the name and minds the case, so text in front is allowed
  // while "Save" does not match "Saved" and "Note" does not match "Edit note".
  for (const name of buttons)
    expect(screen.getAllByRole('button', { name: new RegExp(`${name}$`) })).not.toEqual([]);
});

test('a place has its name; only sessions have times', async () => {
  // Without a note a place has no button at all, whereas the table above expects one for a place
  // that already has a note.
  await show({ kind: 'Place' });
  expect(screen.queryByRole('button')).toBeNull();
  // The same times are given to both kinds, so the kind alone makes the difference.
  await show({ kind: 'Programelement', ...TIMES });
  expect(screen.queryByText('09:00 - 10:30')).toBeNull();
  await show({ kind: 'Timeslot', ...TIMES });
  expect(screen.getByText('09:00 - 10:30')).toBeOnTheScreen();
});

test('a closed room gives way to the poster', async () => {
  await show({ kind: 'Timeslot', params: { virtualSession: 'virtual' } }, POSTER);
  expect(screen.getByRole('button', { name: 'View poster' })).toBeOnTheScreen();
});

test("a meeting of another event takes no note: the open event's list would keep it", async () => {
  // The two renderings differ only in eventId, which ties the missing note button to the other
  // event and not to the kind of item.
  const meeting = dataOf({ kind: 'Appointment', ...TIMES });
  await showHeader(<VirtualHeader hideSave item={meeting} eventId="other" />);
  expect(screen.queryByRole('button', { name: /Note$/ })).toBeNull();
  await showHeader(<VirtualHeader hideSave item={meeting} />);
  expect(screen.getByRole('button', { name: /Note$/ })).toBeOnTheScreen();
});
