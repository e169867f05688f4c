/*
 * Checks the reducer from outside, by running actions through it and looking at the resulting
 * state. One test covers how an event's configuration is laid over the build's defaults, the other
 * when an event counts as needing an update.
 */
import {
  eventConfigurationReducer,
  resetTabStack,
  setEventInfo,
  setUpdateInfo,
  updateFinished,
  type EventConfig,
  type TabBarNavItem,
} from './eventConfigurationState';

type Action = Parameters<typeof eventConfigurationReducer>[1];

/**
 * An action that no case handles yields the initial state, build defaults included.
 */
const initial = eventConfigurationReducer(undefined, { type: 'start' });
const after = (...actions: Action[]) => actions.reduce(eventConfigurationReducer, initial);
const finished = (config: EventConfig, currentRelease = 3) =>
  updateFinished({ config, eventId: 'a', currentRelease });

const tab = { iconLabel: 'Home', needsReset: true } as TabBarNavItem;

test('lays an event over the build: colours whole, formats one by one', () => {
  const strings = { datetime: { default: { locale: 'en-GB' } } };
  const colors = { primary: '#111111' };
  const settings = { offsetTimezone: 60 };
  const state = after(finished({ tabBarNav: [tab], strings, colors, settings }));
  expect(state.colors).toEqual(colors);
  // Only `locale` is replaced; the other formats keep their defaults.
  expect(state.dateTimeSettings).toEqual({ ...initial.dateTimeSettings, locale: 'en-GB' });
  // The settings have no `app`, which turns networking off whatever the build says.
  expect(state).toMatchObject({ timeOffset: 60, networkingEnabled: false });
  const next = eventConfigurationReducer(
    state,
    finished({ tabBarNav: [], colors: { contrast: '#2' } }),
  );
  // The second configuration has colours but no `primary`, so they are ignored whole and
  // `contrast` does not slip in.
  expect(next.colors).toEqual(colors);
  expect(eventConfigurationReducer(state, resetTabStack(0)).tabBarNav[0].needsReset).toBe(false);
  // There is no tab 7, so nothing changes and the very same object comes back.
  expect(eventConfigurationReducer(state, resetTabStack(7))).toBe(state);
});

test('knows a newer release only of the event that it is about', () => {
  const info = { latestRelease: 5, url: 'u' };
  const needsUpdate = (eventId: string | undefined, release: number) =>
    after(
      setEventInfo({ id: 'a' }),
      setUpdateInfo({ ...info, eventId }),
      finished({ tabBarNav: [] }, release),
    ).update.needsUpdate;
  // 5 > 3 needs an update, 5 > 5 does not.
  expect([needsUpdate('a', 3), needsUpdate('a', 5)]).toEqual([true, false]);
  // Info without an `eventId` is taken to be about the finished event. Info about 'b' is dropped,
  // which leaves 0 > 3.
  expect([needsUpdate(undefined, 3), needsUpdate('b', 3)]).toEqual([true, false]);
  const notReady = setUpdateInfo({ ...info, eventId: 'a', currentRelease: 3, needsUpdate: false });
  // Release 3 was already known, so the earlier answer stands although 5 > 3.
  expect(after(notReady, finished({ tabBarNav: [] })).update.needsUpdate).toBe(false);
  // The one release must not end up beside the other event's address.
  const { update } = after(setUpdateInfo({ ...info, eventId: 'b' }), finished({ tabBarNav: [] }));
  expect(update).toMatchObject({ eventId: 'a', currentRelease: 3, url: '' });
});
