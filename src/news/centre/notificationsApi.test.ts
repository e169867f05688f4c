import { demo, runDemoServer } from '../../app/testing/demoServer';

import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { notificationsApi } from './notificationsApi';

runDemoServer();

const TOMAS = 4712;
const MESSAGE = { subtitle: 'Lunch?', type: 'chat', params: { isPrivateMessage: true } } as const;
const updatedAt = '2027-03-04T07:10:00.000Z';

beforeEach(async () => {
  createTestStore();
  await signIn();
});

test("a message reaches the other member's bell until the conversation is opened", async () => {
  await notificationsApi.createOrUpdateNotification({ ...MESSAGE, userId: TOMAS });
  await signIn(TOMAS);
  expect(await notificationsApi.getHasUnreadNotifications()).toEqual({ total: 1, chat: 1 });
  await notificationsApi.removeNotificationsByType({ type: 'chat', params: { senderId: 4711 } });
  expect(await notificationsApi.getHasUnreadNotifications()).toEqual({ total: 0, chat: 0 });
});

test('the centre lists its entries, and single ones go', async () => {
  const params = { fromUserId: TOMAS, toUserId: 4711 };
  const entry = { type: 'friendship', title: 'Tomás Keane', updatedAt, params };
  await demo.has({ notifications: { 4711: [5, 6].map((id) => ({ ...entry, id })) } });
  expect(await notificationsApi.getAllNotifications()).toHaveLength(2);
  await notificationsApi.removeNotificationsByIds({ ids: [5], eventId: null });
  expect(await notificationsApi.getAllNotifications()).toMatchObject([{ id: 6, read: true }]);
});
