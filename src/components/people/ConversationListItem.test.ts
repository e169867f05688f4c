/*
 * Checks the wording of message dates against a fixed noon, from minutes ago to a plain date.
 */
import moment from 'moment-timezone';
import { messageDate } from './ConversationListItem';

const now = moment('2027-03-04T12:00:00');

it.each([
  ['2027-03-04T11:40:00', '20 minutes ago'],
  ['2027-03-04T12:02:00', 'a few seconds ago'],
  ['2027-03-03T23:50:00', 'Yesterday'],
  ['2027-02-28T09:00:00', 'Sunday'],
  ['2027-02-11T09:00:00', 'February 11'],
])('says of a message of %s: %s', (sent, text) => {
  // Milliseconds to microseconds; the timestamp is tried as a number and as a text.
  const timestamp = moment(sent).valueOf() * 1000;
  expect(messageDate(timestamp, 'MMMM DD', now)).toBe(text);
  expect(messageDate(String(timestamp), 'MMMM DD', now)).toBe(text);
});
