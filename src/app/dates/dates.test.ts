import { runInThisContext } from 'node:vm';
import { createTestStore } from '../../root/testing/createTestStore';
import { setEventInfo, updateFinished } from '../../content/eventConfigurationState';
import {
  getAbsoluteDate,
  getEventTimezoneName,
  getShareDate,
  getUtcToSelectedTimezone,
  isNow,
  msToTime,
  setLocale,
} from './dates';
import { getMomentLocale } from './momentLocale';
import { storeTimezoneSettings } from '../uiState';

const FORMAT = 'ddd D MMM HH:mm';
const EVENT = 'event';

/** Jest gives tests a copy of the environment; the engine follows the real one. */
const realEnvironment = runInThisContext('process.env') as NodeJS.ProcessEnv;
const ownZone = realEnvironment.TZ;

function setDeviceZone(zone?: string) {
  if (zone) realEnvironment.TZ = zone;
  else delete realEnvironment.TZ;
}

type Settings = { timezone?: string; offsetTimezone?: number };

function openEvent(settings: Settings, { studio = false, deviceTime = false } = {}) {
  const store = createTestStore();
  store.dispatch(setEventInfo({ id: EVENT, hasStudioReleases: studio }));
  const config = { settings, tabBarNav: [] };
  store.dispatch(updateFinished({ config, eventId: EVENT, currentRelease: 1 }));
  store.dispatch(storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: deviceTime }));
  return store;
}

afterEach(() => jest.useRealTimers());
afterAll(() => setDeviceZone(ownZone));

describe.each(['2027-02-10T12:00:00Z', '2027-07-10T12:00:00Z'])('with the clock at %s', (now) => {
  beforeEach(() => jest.useFakeTimers({ now: new Date(now) }));

  describe.each([
    ['Asia/Tokyo', 'Mon 5 Jul 17:00', 'Mon 8 Feb 18:00'],
    ['America/New_York', 'Mon 5 Jul 04:00', 'Mon 8 Feb 04:00'],
    ['Europe/Amsterdam', 'Mon 5 Jul 10:00', 'Mon 8 Feb 10:00'],
  ])('on a device in %s', (zone, summer, winter) => {
    beforeEach(() => setDeviceZone(zone));

    it.each([
      ['wall times', false, ['2027-07-05T10:00Z', '2027-02-08T10:00Z']],
      ['instants', true, ['2027-07-05T08:00Z', '2027-02-08T09:00Z']],
    ])('shows stored %s of a summer and a winter session', (_, studio, stored) => {
      const timezone = 'Europe/Amsterdam';
      const texts = () => stored.map((date) => getShareDate(date, FORMAT));
      openEvent({ timezone }, { studio });
      expect(texts()).toEqual(['Mon 5 Jul 10:00', 'Mon 8 Feb 10:00']);
      openEvent({ timezone }, { studio, deviceTime: true });
      expect(texts()).toEqual([summer, winter]);
      expect(getShareDate(stored[0], FORMAT, true)).toBe('Mon 5 Jul 10:00');
    });

    it('reads a fixed offset when the event has no zone that is known', () => {
      for (const timezone of [undefined, 'Atlantis/Capital']) {
        openEvent({ timezone, offsetTimezone: 120 }, { studio: true });
        expect(getUtcToSelectedTimezone('2027-07-05T08:00Z', FORMAT)).toBe('Mon 5 Jul 10:00');
        openEvent({ timezone, offsetTimezone: 120 }, { deviceTime: true });
        expect(getAbsoluteDate('2027-07-05T10:00Z', FORMAT)).toBe(summer);
      }
    });
  });
});

describe('isNow', () => {
  const session = ['2027-07-05T10:00:00Z', '2027-07-05T11:00:00Z'] as const;
  const isNowAt = (time: string) => {
    jest.useFakeTimers({ now: new Date(`2027-07-05T${time}Z`) });
    return isNow(...session);
  };

  it('compares wall times by the event’s clock and instants as they are', () => {
    openEvent({ offsetTimezone: 120 });
    expect(['07:59:59', '08:00:00', '09:00:00', '09:00:01'].map(isNowAt)).toEqual([
      false,
      true,
      true,
      false,
    ]);
    openEvent({ offsetTimezone: 120 }, { studio: true });
    expect(['08:30:00', '10:30:00'].map(isNowAt)).toEqual([false, true]);
    expect(isNow(session[0], undefined)).toBe(false);
  });
});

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

it('writes durations', () => {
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
  expect(getAbsoluteDate('2027-07-05T10:00Z', 'LL')).toBe('5 July 2027');
  setLocale();
  expect(getAbsoluteDate('2027-07-05T10:00Z', 'LL')).toBe('July 5, 2027');
});
