/*
 * Runs the notification calls against the demo server: a message to another member, the count of
 * unread entries, the listing and both ways of removal. Every test starts with a fresh store and
 * with member 4711 signed in, and entries put on the server are filed under that number.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { INSTALL_EVENT } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { loadNotifications } from './notificationActions';
import { notificationsApi } from './notificationsApi';
import { getNotificationsSelector } from './notificationState';

runDemoServer();

const TOMAS = 4712;
const MESSAGE = { subtitle: 'Lunch?', type: 'chat', params: { isPrivateMessage: true } } as const;
/**
 * Has no id, so that each test can give its own.
 */
const REQUEST = {
  ...{ type: 'friendship', title: 'Tomás Keane', updatedAt: '2027-03-04T07:10:00.000Z' },
  params: { fromUserId: TOMAS, toUserId: 4711 },
};

beforeEach(async () => {
  createTestStore();
  await signIn();
});

test("a message reaches the other member's bell until the conversation is opened", async () => {
  await notificationsApi.createOrUpdateNotification({ ...MESSAGE, userId: TOMAS });
  await signIn(TOMAS);
  // The total includes the chat messages, so one private message counts in both numbers.
  expect(await notificationsApi.getHasUnreadNotifications()).toEqual({ total: 1, chat: 1 });
  await notificationsApi.removeNotificationsByType({ type: 'chat', params: { senderId: 4711 } });
  expect(await notificationsApi.getHasUnreadNotifications()).toEqual({ total: 0, chat: 0 });
});

test('an event that can’t be read hides nothing of what the bell leads to', async () => {
  // Takes the place of the store from beforeEach, because this test has to dispatch to it.
  const store = createTestStore();
  await signIn();
  store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: 'damaged' }));
  await demo.has({ notifications: { 4711: [{ ...REQUEST, id: 5 }] } });
  // /dev/null is not a folder, so no database can be opened below it and the sessions of 'damaged'
  // can't be read.
  process.env.DATABASE_FOLDER = '/dev/null';
  await store.dispatch(loadNotifications());
  // Comes before the expectation, so that a failing one doesn't leave the setting to later tests.
  delete process.env.DATABASE_FOLDER;
  expect(getNotificationsSelector(store.getState())).toMatchObject([{ title: 'Tomás Keane' }]);
});

test('the centre lists its entries, and single ones go', async () => {
  await demo.has({ notifications: { 4711: [5, 6].map((id) => ({ ...REQUEST, id })) } });
  expect(await notificationsApi.getAllNotifications()).toHaveLength(2);
  await notificationsApi.removeNotificationsByIds({ ids: [5], eventId: null });
  // The entry was stored without `read` and is read here because the centre has been listed
  // before.
  expect(await notificationsApi.getAllNotifications()).toMatchObject([{ id: 6, read: true }]);
});
