/*
 * Mounts a small stack of two screens inside the app's navigation container, opens the room and
 * pops it in code, without a press on any back button. Popping unmounts Room, so the effect
 * cleanup in useRoomVisit runs and adds the sample that the test then looks for.
 */
import '../../app/testing/demoServer';

import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { getSamples } from '../../app/analytics/samples';
import { NavigationService } from '../../app/NavigationService';
import { NavigationWithAnalytics } from '../../app/NavigationWithAnalytics';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { useRoomVisit } from './useRoomVisit';

const Stack = createNativeStackNavigator();
const Home = () => null;
function Room() {
  useRoomVisit({ itemId: 'dunes', isBroadcasting: false });
  return null;
}

test('a room counts as left also when the app itself steps back out of it', async () => {
  const store = createTestStore();
  connectFeatures();
  await render(
    <Provider store={store}>
      <NavigationWithAnalytics>
        <Stack.Navigator>
          <Stack.Screen name="Society" component={Home} />
          <Stack.Screen name="RoundTable" component={Room} />
        </Stack.Navigator>
      </NavigationWithAnalytics>
    </Provider>,
  );
  // Room reads no params, so an empty object will do; the cast only satisfies the type.
  await act(() => NavigationService.navigate({ screenName: 'RoundTable', params: {} as never }));
  await act(() => NavigationService.pop());
  // The cleanup does not wait for addSample, so the samples are read again until the entry turns
  // up among whatever else was recorded.
  await waitFor(async () =>
    expect(await getSamples()).toContainEqual(
      expect.objectContaining({ name: 'leaveVirtualRoom', object: 'dunes' }),
    ),
  );
});
