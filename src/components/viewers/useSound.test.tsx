/*
 * Checks that a recording falls silent once another screen covers its own. The fake player enters
 * a set on play and leaves it on pause, so the size of the set tells what is heard.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';

import { navigationRef } from '../../app/NavigationService';
import { useSound } from './useSound';

/** What is heard now. */
const mockPlaying = new Set<object>();
jest.mock('expo-audio', () => ({
  setAudioModeAsync: async () => undefined,
  createAudioPlayer: () => {
    const player = {
      addListener: () => ({ remove: () => undefined }),
      play: () => void mockPlaying.add(player),
      pause: () => void mockPlaying.delete(player),
      // Removing leaves the set as it is: only a pause counts as silence here.
      remove: () => undefined,
    };
    return player;
  },
}));

const Stack = createNativeStackNavigator();

function Talk() {
  const { toggle } = useSound('https://orvane.example.org/talk.mp3');
  return <Text onPress={toggle}>Play</Text>;
}

test('a recording ends when another screen opens above its own', async () => {
  await render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name="talk" component={Talk} />
        <Stack.Screen name="above">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await fireEvent.press(screen.getByText('Play'));
  // The sound is loaded after the tap, so this has to wait; without it the last check could pass
  // before anything had played.
  await waitFor(() => expect(mockPlaying.size).toBe(1));
  await act(async () => navigationRef.navigate('above'));
  await waitFor(() => expect(mockPlaying.size).toBe(0));
});
