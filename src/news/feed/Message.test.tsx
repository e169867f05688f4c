/*
 * Follows a message from the notification centre on its own screen through a failed request and a
 * second try, and checks on the demo server when its entry goes. The text known beforehand must
 * not be enough to remove it.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { Message } from './Message';

runDemoServer();

const entry = { id: 1, type: 'news', title: 'Your poster', read: false };
const message = { _id: 'n1', event: '', subject: 'Your poster', date: '2027-03-04T08:00:00.000Z' };

const countEntries = async () =>
  ((await demo.state()).notifications as Record<string, unknown[]>)[4711].length;

test('a message leaves the notification centre once its whole text could be read', async () => {
  const store = createTestStore();
  connectFeatures();
  await signIn();
  await demo.has({
    news: [{ ...message, body: 'Board 14, beside the stairs' }],
    notifications: { 4711: [entry] },
  });
  // Fails the first request only, so that the press on the reload button succeeds.
  await demo.misbehave({ path: 'data/announcement/', how: 'status', times: 1 });
  // Carries the id of the entry and `read: false`; without either nothing would be removed,
  // whatever was loaded.
  const known = { ...message, body: 'Board 14', notificationId: 1, read: false };
  await render(
    <Provider store={store}>
      <Message fullScreen shouldRequestFromApi message={known} />
    </Provider>,
  );
  const reload = await screen.findByText('RELOAD SCREEN');
  expect(await countEntries()).toBe(1);
  await act(() => fireEvent.press(reload));
  expect(await screen.findByText(/beside the stairs/)).toBeVisible();
  // The component doesn't wait for the removal, so the count has to be asked for until it drops.
  await waitFor(async () => expect(await countEntries()).toBe(0));
});
