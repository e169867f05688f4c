/*
 * Checks that a picture which loads but can't be drawn is not fetched for ever. The loader is
 * mocked to succeed at once while the drawn picture is made to fail each second, and the calls to
 * the loader are counted over ten minutes of fake time. Both a bare picture and one that gives way
 * to something else must keep to the same numbers.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image as ImageLoader } from 'expo-image';
import { View } from 'react-native';
import { Provider } from 'react-redux';

import { setNetworkInfo } from '../../app/requests/networkState';
import { createTestStore } from '../../root/testing/createTestStore';
import { Image } from './Image';
import { useMissingPicture } from './useMissingPicture';

const uri = 'https://pictures.example.org/a.png';

const Plain = () => <Image source={{ uri }} testID="picture" />;

function WithSomethingInstead() {
  const { isMissing, onError } = useMissingPicture(uri);
  return isMissing ? <View /> : <Image source={{ uri }} onError={onError} testID="picture" />;
}

/**
 * While something else stands in its place there is no picture to fail, so this must look for it
 * without throwing.
 */
const failToDraw = async () => {
  const picture = screen.queryByTestId('picture');
  if (picture) await fireEvent(picture, 'error', { nativeEvent: { error: 'damaged' } });
};

const setOnline = (isOnline: boolean) =>
  setNetworkInfo({ type: 'WIFI', isConnected: isOnline, isInternetReachable: isOnline });

test.each([
  ['alone', Plain],
  ['with something in its place', WithSomethingInstead],
])('a damaged picture %s is loaded a few times for each network', async (_, Picture) => {
  jest.useFakeTimers();
  const load = jest.spyOn(ImageLoader, 'prefetch').mockResolvedValue(true);
  const store = createTestStore();
  store.dispatch(setOnline(true));
  await render(
    <Provider store={store}>
      <Picture />
    </Provider>,
  );
  const loadsInTenMinutes = async () => {
    load.mockClear();
    // 600 steps of one second. The async way of moving the timers also lets promises settle
    // between them, so a picture that comes back can fail again in the next step.
    for (let second = 0; second < 600; second++) {
      await failToDraw();
      await act(() => jest.advanceTimersByTimeAsync(1000));
    }
    return load.mock.calls.length;
  };
  expect(await loadsInTenMinutes()).toBe(4);
  // The tries are used up by now: time alone brings no new ones.
  expect(await loadsInTenMinutes()).toBe(0);
  // Each change has its own `act`, so that the components see the network go before it returns.
  for (const isOnline of [false, true]) await act(() => void store.dispatch(setOnline(isOnline)));
  expect(await loadsInTenMinutes()).toBe(5);
  jest.useRealTimers();
});
