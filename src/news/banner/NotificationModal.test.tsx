/*
 * Renders the message screen in a real navigator with a test store and checks what stands between
 * the user and an event: the alert for links that cannot be followed, the disabled button, and the
 * question about typed input. `show` sets up the store and the screen, `answer` deals with the
 * dialog that follows. Both have to be awaited, as the dialogs come only after asynchronous work.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { navigationRef } from '../../app/NavigationService';
import { useTypedForm } from '../../app/typedForms';
import { INSTALL_EVENT, setEventInfo } from '../../content/eventConfigurationState';
import { DialogHost } from '../../components/prompts/DialogHost';
import { createTestStore } from '../../root/testing/createTestStore';
import { NotificationModal, type NotificationModalParams } from './NotificationModal';

const Stack = createNativeStackNavigator();
/**
 * Is never recorded as installed in the test store, and the test of the disabled button depends on
 * that.
 */
const WORKSHOP = { id: 'workshop', name: 'Tidal Wetlands Workshop' };
/**
 * Leaves out `showOpenEvent`, so tests that need the button add it themselves.
 */
const PARAMS: NotificationModalParams = {
  eventDetails: WORKSHOP,
  showEventInfo: true,
  message: {
    _id: '1',
    subject: 'The bus leaves at nine',
    body: '<p><a href="qz://travel">Where from</a></p>',
    date: '2027-03-04T07:10:00.000Z',
  },
};

/** Lies below the message. */
function ChangedForm() {
  // Stands in for a form with changes, so that leaving has something to ask about.
  useTypedForm(true);
  return null;
}

async function show(openEvent: string, params: NotificationModalParams, below?: ReactNode) {
  const store = createTestStore();
  // The only event that counts as installed. Rows that are to open an event must use this id.
  store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: 'installed' }));
  store.dispatch(setEventInfo({ id: openEvent, name: '' }));
  // `navigationRef` is attached because the code under test navigates through it, outside the
  // components. `DialogHost` has to be there too, or no dialog could be found.
  await render(
    <Provider store={store}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator>
          <Stack.Screen
            name="NotificationModal"
            component={NotificationModal}
            initialParams={params}
          />
        </Stack.Navigator>
      </NavigationContainer>
      {below}
      <DialogHost />
    </Provider>,
  );
}

const ALERT = 'Link cannot be viewed';

async function answer(title: string, button: string) {
  await screen.findByText(title);
  await userEvent.press(screen.getByRole('button', { name: button }));
  // Waits until the dialog has gone, which also proves that the button closes it.
  await waitFor(() => expect(screen.queryByText(title)).toBeNull());
}

// The message belongs to the workshop while the congress is open, so the link must end in the
// alert.
test("a link of another event isn't followed into the open one", async () => {
  await show('congress', PARAMS);
  await userEvent.press(screen.getByText('Where from'));
  await answer(ALERT, 'OK');
});

test('an event that is no longer on the device cannot be opened from its message', async () => {
  await show('', { ...PARAMS, showOpenEvent: true });
  expect(screen.getByText(WORKSHOP.name)).toBeVisible();
  expect(screen.getByRole('button', { name: 'Open event' })).toBeDisabled();
  await userEvent.press(screen.getByText('Where from'));
  await answer(ALERT, 'OK');
});

// The first column only fills in the test's name. The others give the message's event, the open
// event and the text to press.
test.each([
  ['a link into the event', WORKSHOP, WORKSHOP.id, 'Where from'],
  ['a link into an event to be opened', { id: 'installed' }, '', 'Where from'],
  ['the way to the event', { id: 'installed' }, '', 'Open event'],
])('who has typed something is asked before %s closes it', async (_, eventDetails, openId, way) => {
  // In the first row the message's own event is open, so `showOpenEvent` is false and the link
  // alone leads on.
  await show(openId, { ...PARAMS, eventDetails, showOpenEvent: !openId }, <ChangedForm />);
  await userEvent.press(screen.getByText(way));
  await answer('Leave screen?', 'Cancel');
});
