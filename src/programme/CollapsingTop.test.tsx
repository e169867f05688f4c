/*
 * Renders the collapsing top around an empty view, catches the control that the content receives
 * and feeds it layout, touch and scroll events by hand.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, Text, View } from 'react-native';

import { CollapsingTop, type TopControl } from './CollapsingTop';

test('a hidden top stays out of sight until the user scrolls back, whatever changes its height or the rows', async () => {
  let control!: TopControl;
  const rows = (given: TopControl) => {
    control = given;
    return <View />;
  };
  await render(<CollapsingTop top={<Text>Days</Text>}>{rows}</CollapsingTop>);
  const top = screen.getByText('Days').parent!;
  const measure = (height: number) =>
    fireEvent(top, 'layout', { nativeEvent: { layout: { height } } });
  const scrollTo = (y: number) => {
    const size = { contentSize: { height: 5000 }, layoutMeasurement: { height: 500 } };
    return act(async () =>
      control.onScroll({ nativeEvent: { contentOffset: { y }, ...size } } as never),
    );
  };
  // The style's `bottom` is the negative of the room made below, which returns to 0 only when the
  // slide back has finished.
  const hidden = () => -StyleSheet.flatten(top.parent!.props.style).bottom;
  await measure(100);
  await fireEvent(top.parent!, 'touchStart');
  await scrollTo(0);
  // 400 points down from 0 exceed the height of 100, so the top hides.
  await scrollTo(400);
  await scrollTo(420);
  expect(hidden()).toBe(100);
  await measure(60);
  expect(hidden()).toBe(60);

  // Rows above have lost their mark of what is on, and with it a line.
  jest.useFakeTimers({ now: Date.now() + 60_000, doNotFake: ['setImmediate', 'queueMicrotask'] });
  const slide = () => act(() => jest.advanceTimersByTimeAsync(500));
  // A minute has passed, so this jump counts as the list's own and 340 becomes the new turning
  // point.
  await scrollTo(340);
  await slide();
  expect(hidden()).toBe(60);
  await fireEvent(top.parent!, 'touchStart');
  // 40 points back exceed the 12 allowed to a resting finger.
  await scrollTo(300);
  await slide();
  expect(hidden()).toBe(0);
  jest.useRealTimers();
});
