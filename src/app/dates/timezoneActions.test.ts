import { setEventInfo, setIntroPagesVisibility } from '../../content/eventConfigurationState';
import { dialogQueue, type Alert } from '../../platform/dialogs/dialogQueue';
import { createTestStore } from '../../root/testing/createTestStore';
import { SOCIETY_DATA_LOAD } from '../../society/societyState';
import { TIMEZONE_DIALOG_VISIBILITY } from '../constants';
import {
  askForPendingTimezone,
  setTimezoneDialogVisible,
  setTimezoneSettings,
} from './timezoneActions';
import { getTimezoneSettings } from './timezoneState';

const { SHOW } = TIMEZONE_DIALOG_VISIBILITY;
const EVENT = 'event';

function openEvent(timezoneSelection?: string) {
  const store = createTestStore();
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
    await store.dispatch(setTimezoneDialogVisible({ displayTimezoneDialog: SHOW }));
    expect(dialogQueue.first()).toBeUndefined();
    await store.dispatch(setTimezoneSettings({ useLocalTimezone: !isLocal }));
    expect(getTimezoneSettings(store.getState())).toBe(isLocal);
  },
);

test('asks for the zone after the intro pages, until there is an answer', async () => {
  const store = openEvent('choice');
  store.dispatch(setIntroPagesVisibility(true));
  await store.dispatch(setTimezoneDialogVisible({ displayTimezoneDialog: SHOW }));
  expect(dialogQueue.first()).toBeUndefined();
  store.dispatch(setIntroPagesVisibility(false));
  for (const answers of [false, true]) {
    // As after a reload.
    store.dispatch(askForPendingTimezone());
    const question = dialogQueue.first() as Alert & { id: number };
    if (answers) question.buttons[1]!.onPress?.();
    dialogQueue.remove(question.id);
  }
  await Promise.resolve();
  expect(getTimezoneSettings(store.getState())).toBe(true);
  store.dispatch(askForPendingTimezone());
  expect(dialogQueue.first()).toBeUndefined();
});
