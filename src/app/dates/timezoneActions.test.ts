/*
 * Checks that the organiser's decision outweighs both a dialog set to show and a member's attempt
 * to choose. Each case lists one event, opens it, and then tries the opposite setting.
 */
import { setEventInfo } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { SOCIETY_DATA_LOAD } from '../../society/societyState';
import { TIMEZONE_DIALOG_VISIBILITY } from '../constants';
import { toggleTimezoneDialog } from '../uiState';
import { setTimezoneSettings } from './timezoneActions';
import { getTimezoneSettings, isTimezoneAsked } from './timezoneState';

const { SHOW } = TIMEZONE_DIALOG_VISIBILITY;
const EVENT = 'event';

function openEvent(timezoneSelection?: string) {
  const store = createTestStore();
  // The event has to be in the society's list: one that isn't listed counts as open to the
  // member's choice.
  const tile = { id: EVENT, type: 'event', timezoneSelection };
  const payload = { events: [tile], settings: store.getState().society.settings };
  store.dispatch(SOCIETY_DATA_LOAD.SUCCESS(payload));
  store.dispatch(setEventInfo({ id: EVENT }));
  return store;
}

test.each([
  ['local', true],
  [undefined, false],
])(
  'where the organiser decided for %s time, that holds, and nobody is asked',
  async (...[given, isLocal]) => {
    const store = openEvent(given);
    store.dispatch(toggleTimezoneDialog({ eventId: EVENT, displayTimezoneDialog: SHOW }));
    expect(isTimezoneAsked(store.getState())).toBe(false);
    // Asks for the opposite of what must hold, so a choice that got through would show: for
    // "local" it passes false, and true has to remain.
    await store.dispatch(setTimezoneSettings({ useLocalTimezone: !isLocal }));
    expect(getTimezoneSettings(store.getState())).toBe(isLocal);
  },
);
