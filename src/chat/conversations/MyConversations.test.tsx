import { demo, runDemoServer } from '../../app/testing/demoServer';

import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { setEventInfo } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { leaveRooms } from '../loading/roomActions';
import { INES, ROOM } from '../testing/Phone';
import { MyConversations } from './MyConversations';

runDemoServer();

const Stack = createNativeStackNavigator<{ list: undefined; session: undefined }>();

test('rooms tell live what is said there also after a session above the list has left one', async () => {
  const members = [{ userId: INES, since: '2027-01-02T12:00:00Z' }];
  const room = { id: 900_001, objectId: 'dunes', title: 'Dunes', eventId: 'event', members };
  const timestamp = 1_798_900_000_000_000;
  const said = { timestamp, txt: 'One', from: INES, to: room.id, inRoom: true };
  const { chat } = await demo.state();
  await demo.has({ chat: { ...(chat as object), rooms: [room], archive: [said] } });
  const store = createTestStore();
  await signIn(INES);
  store.dispatch(setEventInfo({ id: 'event', name: 'Forum' }));
  const navigation = createNavigationContainerRef<{ list: undefined; session: undefined }>();
  await render(
    <Provider store={store}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="list" component={MyConversations} />
          <Stack.Screen name="session">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const isIn = () => waitFor(() => expect(store.getState().talk.joinedRooms).toEqual([ROOM]));
  await isIn();
  await act(() => navigation.navigate('session'));
  await act(() => void store.dispatch(leaveRooms([{ jid: ROOM }])));
  await act(() => navigation.goBack());
  await isIn();
});
