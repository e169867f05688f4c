/*
 * Checks that paging goes on to the last post when the end of the list is reached again and again.
 * It fills the demo server with 45 posts, renders the feed with a real store and sends the list
 * the size and scroll events a device would send. The number of posts in the store tells how far
 * it got.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { setEventInfo } from '../content/eventConfigurationState';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { SocialFeed } from './SocialFeed';
import { selectAllPosts } from './wallSelectors';

runDemoServer();

const event = '6a11c0a57e00000000000002';
/**
 * Ids fall from 100 to 56 while the texts run from Post 0 to Post 44, so the highest id comes
 * first.
 */
const wall = Array.from({ length: 45 }, (_, index) => ({
  ...{ id: 100 - index, event, userId: 4711, time: '2027-03-04T08:00:00.000Z' },
  ...{ message: `Post ${index}`, image: null, comments: [], likes: [] },
}));

test('who scrolls fast reads the whole wall', async () => {
  const store = createTestStore();
  connectFeatures();
  store.dispatch(setEventInfo({ id: event, name: '' }));
  await demo.has({ wall });
  await signIn();
  await render(
    <Provider store={store}>
      <NavigationContainer>
        <SocialFeed />
      </NavigationContainer>
    </Provider>,
  );
  const shown = () => selectAllPosts(store.getState()).length;
  let scroller = await screen.findByText('Post 0');
  // The events have to reach the native scroll view, so this climbs from a text of the first post
  // to the host element around it.
  while (scroller.type !== 'RCTScrollView') scroller = scroller.parent!;
  const scrollToEnd = async (posts: number) => {
    // Each post counts as 100 high. With 10 posts the content is 1000 high, and an offset of 400
    // in a window of 600 is exactly its end.
    const size = { width: 300, height: posts * 100 };
    await fireEvent(scroller, 'contentSizeChange', size.width, size.height);
    await fireEvent.scroll(scroller, {
      nativeEvent: {
        contentOffset: { x: 0, y: size.height - 600 },
        contentSize: size,
        layoutMeasurement: { width: 300, height: 600 },
      },
    });
  };
  // However often it is scrolled to, the list tells its end once for each length.
  for (const next of [20, 30, 40, 45])
    await waitFor(async () => {
      await scrollToEnd(shown());
      expect(shown()).toBeGreaterThanOrEqual(next);
    });
});
