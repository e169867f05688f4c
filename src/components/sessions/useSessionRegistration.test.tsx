/*
 * Checks that the register button of a session brings up the right question, and that the website
 * opens only after the user confirms. Three sessions are written to the database once; each case
 * renders them all for a signed-in user, presses one button and follows the dialog to its end. The
 * link call is served by a function that records the URLs in `opened`, which each case empties
 * first.
 */
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { serveFeatureCalls } from '../../app/testing/serveFeatureCalls';
import { PRAVIK_LOGIN } from '../../auth/authState';
import { DatabaseManager } from '../../content/DatabaseManager';
import { DialogHost } from '../prompts/DialogHost';
import { createTestStore } from '../../root/testing/createTestStore';
import { ThemeProvider } from '../theme/ThemeProvider';
import { ListItem } from '../rows/ListItem';

const EVENT = 'registration-event';
const registrationUrl = 'https://example.org/register';

let opened: string[] = [];

async function showSessions() {
  const database = await DatabaseManager.getInstance();
  const store = createTestStore();
  // Without a signed-in user the press would lead to the sign-in and no dialog would appear.
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: { id: 7 } }));
  const sessions = database.objects('Timeslot', undefined, undefined, ['id']);
  await render(
    <Provider store={store}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
        {sessions.map((item) => (
          <ListItem key={item.id} item={item} />
        ))}
      </ThemeProvider>
      <DialogHost />
    </Provider>,
  );
}

beforeAll(async () => {
  createTestStore();
  await DatabaseManager.setEventId(EVENT);
  const database = await DatabaseManager.getInstance();
  // Sessions a and b start together and only a is a favourite, so b is the conflict case, while c
  // is alone at 11:00.
  const starts = { a: '09:00', b: '09:00', c: '11:00' };
  database.write(() =>
    Object.entries(starts).forEach(([id, time]) =>
      database.create('Timeslot', {
        id,
        kind: 'Timeslot',
        name: id,
        start: `2027-03-04T${time}:00.000Z`,
        isFavorite: id === 'a',
        params: { registrationRequired: true, registrationUrl },
      }),
    ),
  );
  serveFeatureCalls({
    openLinkInNativeBrowser: async ({ url }) => {
      opened.push(url);
    },
  });
});

it.each([
  [0, 'Unregister on Website', 'Unregister'],
  [1, 'Session Registration Conflict', 'Continue'],
  [2, 'Register on Website', 'Register'],
])('asks before it opens the page of session %i: %s', async (index, title, confirm) => {
  opened = [];
  await showSessions();
  // The pattern finds registered and unregistered sessions alike, so the index counts through all
  // three in the order a, b, c.
  await userEvent.press(screen.getAllByLabelText(/^Register(ed)?$/)[index]);
  await waitFor(() => expect(screen.getByText(title)).toBeOnTheScreen());
  expect(opened).toEqual([]);
  await userEvent.press(screen.getByText(confirm));
  await waitFor(() => expect(screen.queryByText(title)).toBeNull());
  expect(opened).toEqual([registrationUrl]);
});
