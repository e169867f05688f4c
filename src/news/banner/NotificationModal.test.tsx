import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { navigationRef } from '../../app/NavigationService';
import { setEventInfo } from '../../content/eventConfigurationState';
import { DialogHost } from '../../components/prompts/DialogHost';
import { createTestStore } from '../../root/testing/createTestStore';
import { NotificationModal, type NotificationModalParams } from './NotificationModal';

const Stack = createNativeStackNavigator();
const WORKSHOP = { id: 'workshop', name: 'Tidal Wetlands Workshop' };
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

async function show(openEvent: string, params: NotificationModalParams) {
  const store = createTestStore();
  store.dispatch(setEventInfo({ id: openEvent, name: '' }));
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
      <DialogHost />
    </Provider>,
  );
}

const ALERT = 'Link cannot be viewed';

test("a link of another event isn't followed into the open one", async () => {
  await show('congress', PARAMS);
  await userEvent.press(screen.getByText('Where from'));
  await screen.findByText(ALERT);
  await userEvent.press(screen.getByRole('button', { name: 'OK' }));
  await waitFor(() => expect(screen.queryByText(ALERT)).toBeNull());
});

test('an event that is no longer on the device cannot be opened from its message', async () => {
  await show('', { ...PARAMS, showOpenEvent: true });
  expect(screen.getByText(WORKSHOP.name)).toBeVisible();
  expect(screen.getByRole('button', { name: 'Open event' })).toBeDisabled();
  await userEvent.press(screen.getByText('Where from'));
  await screen.findByText(ALERT);
});
