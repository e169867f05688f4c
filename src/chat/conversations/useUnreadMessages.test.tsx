import { demo, runDemoServer } from '../../app/testing/demoServer';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';

import { setEventInfo } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { INES, TOMAS } from '../testing/Phone';
import { useUnreadMessages } from './useUnreadMessages';

runDemoServer();

const Stack = createNativeStackNavigator();
const Badge = () => <Text>{useUnreadMessages()}</Text>;

test('what was said in a room that the member had left counts before the list is opened', async () => {
  const members = [INES, TOMAS].map((userId) => ({ userId, since: '2027-01-02T12:00:00Z' }));
  const room = { id: 900_001, objectId: 'dunes', title: 'Dunes', eventId: 'event', members };
  const said = (txt: string, timestamp: number) => ({
    ...{ timestamp, txt, from: TOMAS, to: room.id, inRoom: true },
  });
  const { chat } = await demo.state();
  const archive = [said('One', 1_798_900_000_000_000), said('Two', 1_798_900_000_000_001)];
  await demo.has({ chat: { ...(chat as object), rooms: [room], archive } });
  const store = createTestStore();
  await signIn(INES);
  store.dispatch(setEventInfo({ id: 'event', name: 'Forum' }));
  await render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="badge" component={Badge} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  expect(await screen.findByText('2')).toBeTruthy();
});
