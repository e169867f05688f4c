/*
 * Checks the wording of message dates against a fixed noon, and that a rendered row changes its
 * wording by itself as time goes by. The second test needs the store and the theme around the row,
 * and a clock it can move.
 */
import { act, render, screen } from '@testing-library/react-native';
import moment from 'moment-timezone';
import { Provider } from 'react-redux';

import { createTestStore } from '../../root/testing/createTestStore';
import { ThemeProvider } from '../theme/ThemeProvider';
import { ConversationListItem, messageDate } from './ConversationListItem';

const now = moment('2027-03-04T12:00:00');

it.each([
  ['2027-03-04T11:40:00', '20 minutes ago'],
  ['2027-03-04T12:02:00', 'a few seconds ago'],
  ['2027-03-03T23:50:00', 'Yesterday'],
  ['2027-02-28T09:00:00', 'Sunday'],
  ['2027-02-11T09:00:00', 'February 11'],
])('says of a message of %s: %s', (sent, text) => {
  const timestamp = moment(sent).valueOf() * 1000;
  expect(messageDate(timestamp, 'MMMM DD', now)).toBe(text);
  expect(messageDate(String(timestamp), 'MMMM DD', now)).toBe(text);
});

test('in a list that stays open a message of today is one of yesterday after midnight', async () => {
  const sent = moment('2027-03-04T23:50:00').valueOf();
  // The clock starts at 23:51, one minute after the message. The two functions left real let
  // pending work finish without the clock being moved.
  jest.useFakeTimers({ now: sent + 60_000, doNotFake: ['setImmediate', 'queueMicrotask'] });
  const conversation = { kind: 'chat', title: 'Ada', lastMessage: { timestamp: sent * 1000 } };
  await render(
    <Provider store={createTestStore()}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
        <ConversationListItem conversation={conversation} />
      </ThemeProvider>
    </Provider>,
  );
  expect(screen.getByText('a minute ago')).toBeOnTheScreen();
  // Nine minutes lead exactly to midnight, so the message is only ten minutes old and yet of the
  // day before.
  await act(() => jest.advanceTimersByTimeAsync(9 * 60_000));
  expect(screen.getByText('Yesterday')).toBeOnTheScreen();
  jest.useRealTimers();
});
