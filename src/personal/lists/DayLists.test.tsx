/*
 * Checks that DayLists shows the room of a session when the first entry of the day has no place of
 * its own. It fills a database, links the places and renders the list with a store and a theme.
 */
import '@shopify/flash-list/jestSetup';

import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { DatabaseManager } from '../../content/DatabaseManager';
import { linkPlaces } from '../../content/queries/places';
import { createTestStore } from '../../root/testing/createTestStore';
import { DayLists } from './DayLists';

test('sessions tell their room, also on a day that begins with a meeting', async () => {
  const event = 'day-lists-event';
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  // The session names its place by _id, and the section of its Type asks for places of type room,
  // as quay is. linkPlaces runs last, when all three records exist.
  database.write(() => {
    const sections = [{ kind: 'related', query: { typeId: 'room' } }];
    database.create('Type', { id: 'session', event, sections });
    database.create('Place', { id: 'quay', event, name: 'Quay hall', type: 'room' });
    database.create('Timeslot', {
      ...{ id: 'tides', kind: 'Timeslot', type: 'session', name: 'Tides' },
      ...{ start: '2027-03-04T09:00:00.000Z', locations: [{ _id: 'quay' }] },
    });
    linkPlaces(database, database.objects('Timeslot'));
  });
  // At 08:00 the meeting comes before the 09:00 session and stands first in the data.
  const start = '2027-03-04T08:00:00.000Z';
  const meeting = { id: 'm', kind: 'Appointment', title: 'Ada', start };
  const data = [meeting, ...database.objects('Timeslot')];
  await render(
    <Provider store={createTestStore()}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
        <DayLists list="programme" days={[{ day: '2027-03-04T00:00:00.000Z', data }]} />
      </ThemeProvider>
    </Provider>,
  );
  expect(screen.getByText(/Quay hall/)).toBeTruthy();
});
