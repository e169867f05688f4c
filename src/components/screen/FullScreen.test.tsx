/*
 * Mounts FullScreen in a real navigator and store and checks when its content keeps its state. A
 * press first changes what Terms remembers, so that a later reset can be told from mere new text.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { createTestStore } from '../../root/testing/createTestStore';
import { FullScreen } from './FullScreen';

type Params = { CommonModal: object };
const Stack = createNativeStackNavigator<Params>();
const container = createNavigationContainerRef<Params>();

/**
 * Its state lives only as long as the mounted element, which makes a remount visible as 'open'.
 */
function Terms({ event }: { event: string }) {
  const [isAccepted, setIsAccepted] = useState(false);
  const state = isAccepted ? 'accepted' : 'open';
  return <Text onPress={() => setIsAccepted(true)}>{`${event}: ${state}`}</Text>;
}

test('other content begins anew, a new header changes nothing', async () => {
  await render(
    <Provider store={createTestStore()}>
      <NavigationContainer ref={container}>
        <Stack.Navigator>
          <Stack.Screen
            name="CommonModal"
            component={FullScreen}
            initialParams={{ children: <Terms event="Forum" /> }}
          />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  await fireEvent.press(screen.getByText('Forum: open'));
  // setParams merges, so `children` stays the same element and its state must survive.
  await act(() => container.setParams({ title: 'Details' }));
  expect(screen.getByText('Forum: accepted')).toBeOnTheScreen();
  // The same component at the same place would keep 'accepted' if the key did not change with the
  // content.
  await act(() => container.navigate('CommonModal', { children: <Terms event="Congress" /> }));
  expect(screen.getByText('Congress: open')).toBeOnTheScreen();
});
