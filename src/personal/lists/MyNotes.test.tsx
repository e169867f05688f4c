/*
 * Checks the cards of MyNotesContainer against a real store, navigator and database. Each test
 * opens an event of its own, saves a note through saveNote and only then renders, so the first
 * read of the screen finds it.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { DatabaseManager } from '../../content/DatabaseManager';
import { createTestStore } from '../../root/testing/createTestStore';
import { saveNote } from '../notes';
import { MyNotesContainer } from './MyNotesContainer';

const Stack = createNativeStackNavigator();

/**
 * The screen needs a navigator around it, as it reads route params and sets header options.
 */
async function show() {
  await render(
    <Provider store={createTestStore()}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="MyNotes" component={MyNotesContainer} />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
}

test('a note about a meeting has its present name and time', async () => {
  const event = 'meetings-event';
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  const start = '2027-01-02T15:00:00Z';
  // The stored appointment differs on purpose from what the note says: Late lunch at 15:00 against
  // Lunch at the epoch. The card must follow the appointment.
  database.write(() =>
    database.create('Appointment', { id: 'lunch', event, title: 'Late lunch', start }),
  );
  const about = { objectId: 'lunch', contentKind: 'Appointment', title: 'Lunch' };
  await saveNote({ ...about, event, content: '<p>Boats</p>', date: new Date(0) });
  await show();
  expect(await screen.findByText('Late lunch')).toBeVisible();
  expect(screen.getByText('15:00')).toBeVisible();
  expect(screen.getByRole('button', { name: 'View appointment' })).toBeVisible();
});

// Neither content has any words, so the card must be recognised by its title and its buttons.
test.each([
  ['a picture', '<p><img src="data:image/png;base64,AA=="></p>'],
  ['blank lines', '<p><br></p><p>&nbsp;</p>'],
])('a note of only %s says what it is about, and leads there', async (_, content) => {
  const event = 'my-notes-event';
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  // The singular name, Poster, is what the second button shows in lower case as View poster.
  database.write(() => database.create('Type', { id: 'poster', event, singular: 'Poster' }));
  const about = { objectId: 'tides', contentKind: 'Timeslot', type: 'poster', title: 'Tides' };
  await saveNote({ ...about, event, content });
  await show();
  expect(await screen.findByText('Tides')).toBeVisible();
  // Both buttons must be there: one to edit the note and one to go to the session.
  for (const name of ['Edit note', 'View poster'])
    expect(screen.getByRole('button', { name })).toBeVisible();
});
