/*
 * Checks the texts for time-zone offsets, missing dates, durations and languages. Some of the
 * functions read the event's settings from the app's store, so `openEvent` has to create one and
 * fill it before they are called.
 */
import { createTestStore } from '../../root/testing/createTestStore';
import {
  setEventInfo,
  updateFinished,
  type EventSettings,
} from '../../content/eventConfigurationState';
import { getEventTimezoneName, getLocalTimeAgo, msToTime, setLocale } from './dates';
import { readDate } from './deviceTime';
import { dayText } from './eventClock';
import { getMomentLocale } from './momentLocale';

const EVENT = 'event';

function openEvent(settings: EventSettings) {
  const store = createTestStore();
  store.dispatch(setEventInfo({ id: EVENT }));
  const config = { settings, tabBarNav: [] };
  store.dispatch(updateFinished({ config, eventId: EVENT, currentRelease: 1 }));
}

it.each([
  [0, 'UTC'],
  [120, 'UTC+2'],
  [-300, 'UTC-5'],
  [345, 'UTC+5:45'],
  [-30, 'UTC-0:30'],
])('names an offset of %i minutes %s', (offsetTimezone, name) => {
  openEvent({ offsetTimezone });
  expect(getEventTimezoneName()).toBe(name);
});

it('takes a missing date for none', () => {
  expect([undefined, null, ''].map((text) => readDate(text).isValid())).toEqual(
    Array(3).fill(false),
  );
  expect([undefined, null, ''].map(getLocalTimeAgo)).toEqual(Array(3).fill(''));
});

it('writes durations', () => {
  // The last one is 25 hours: 25 % 24 leaves 1, hence "01:00:00".
  expect([0, 65_000, 3_725_000, 25 * 3_600_000].map(msToTime)).toEqual([
    '00:00',
    '01:05',
    '01:02:05',
    '01:00:00',
  ]);
});

it('knows plain and British English', () => {
  expect([undefined, 'nl', 'en-US', 'EN-gb', 'en-UK'].map(getMomentLocale)).toEqual([
    'en',
    'en',
    'en',
    'en-gb',
    'en-gb',
  ]);
  openEvent({});
  setLocale('en-GB');
  expect(dayText('2027-07-05', 'LL')).toBe('5 July 2027');
  // With no code given and no language in the event's settings, American English is taken. The
  // language is global to the library, so this also undoes the British one.
  setLocale();
  expect(dayText('2027-07-05', 'LL')).toBe('July 5, 2027');
});
