/*
 * Tries out resending, giving up and the archive search against a demo chat server, once for each
 * entry of `chatServers`. The store acts for `INES`, while `TOMAS` is a second client whose
 * received texts show what really arrived. The tests block, break or silence the connection and
 * then look at the outgoing messages and at both sides of the chat. Much of the resending isn't
 * called for here: each login starts it.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { getUserJid } from '../../app/chatAddresses';
import type { AppStore } from '../../app/store';
import { getCurrentUser } from '../../auth/authState';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { followSignIn } from '../connection/connectionActions';
import { TalkManager } from '../connection/TalkManager';
import { registerChatUser } from '../loading/conversationActions';
import { loadPrivateChatMessages } from '../loading/historyActions';
import { getPrivateMessagesHistory } from '../messageSelectors';
import { withOutgoing } from '../messages/shownMessage';
import { chatServers } from '../testing/chatServers';
import { INES, Phone, TOMAS, until } from '../testing/Phone';
import { giveUpMessage } from './giveUpMessage';
import { resendMessage, resendStranded } from './resendMessage';
import { sendGroupMessage } from './sendGroupMessage';
import { sendPrivateMessage } from './sendPrivateMessage';

describe.each(chatServers)('with $server', ({ options }) => {
  runDemoServer(...options);

  const conversation = { id: TOMAS, jid: getUserJid(TOMAS) };
  let store: AppStore;
  let tomas: Phone;

  const outgoing = () => store.getState().talk.outgoing;
  const write = (message: string) => store.dispatch(sendPrivateMessage({ conversation, message }));
  /** What the chat with Tomás shows, with what it says of each message. */
  function shown() {
    const place = { id: TOMAS, isPrivate: true, user: getCurrentUser(store.getState()) };
    const messages = getPrivateMessagesHistory(store.getState(), TOMAS);
    return withOutgoing(messages, outgoing(), place).map((message) => [
      message.text,
      message.outgoing?.progress,
    ]);
  }
  // The new login after the break sets off `resendStranded`.
  const reconnect = async () => {
    await demo.chat.setDown(true);
    await demo.chat.setDown(false);
  };

  beforeEach(async () => {
    store = createTestStore();
    await signIn(INES);
    tomas = new Phone(TOMAS);
    await tomas.connect();
    await store.dispatch(registerChatUser());
    await store.dispatch(followSignIn(() => undefined));
  });
  afterEach(async () => {
    jest.restoreAllMocks();
    await TalkManager.disconnect();
  });

  test('somebody who has blocked the user gets nothing, and the user keeps the text', async () => {
    await tomas.client.blockUser(getUserJid(INES));
    expect(await write('Coffee?')).toBe(false);
    expect((await demo.requests()).filter(({ path }) => path.includes('pushNotify'))).toEqual([]);
    // The refusal was counted by `sendOutgoing`, so `mayGoOut` holds this unattended try back and
    // `tries` is still 1 below.
    await store.dispatch(resendStranded());
    await store.dispatch(loadPrivateChatMessages({ from: conversation.jid }));
    expect([outgoing(), shown()]).toMatchObject([[{ tries: 1 }], [['Coffee?', 'failed']]]);

    await tomas.client.unblockUser(getUserJid(INES));
    // Here the user asks, and `isAsked` lets the message out in spite of the refusal.
    await store.dispatch(resendMessage(outgoing()[0]));
    await store.dispatch(loadPrivateChatMessages({ from: conversation.jid }));
    await until(() => tomas.texts().length > 0);
    // No progress means that the text now comes from the history and no longer from an outgoing
    // message.
    expect([tomas.texts(), shown()]).toEqual([['Coffee?'], [['Coffee?', undefined]]]);

    await tomas.client.blockUser(getUserJid(INES));
    await write('Tea?');
    // Still blocked, so giving up has the traces of two tries to look for.
    await store.dispatch(resendMessage(outgoing()[0]));
    await store.dispatch(giveUpMessage(outgoing()[0]));
    // A copy left in the archive would come back with this reload.
    await store.dispatch(loadPrivateChatMessages({ from: conversation.jid }));
    expect(shown().map(([text]) => text)).not.toContain('Tea?');
  });

  test('a message that ends the connection does so twice, and keeps no other one', async () => {
    // The long text makes the connection end, and the short one is written in the same moment, so
    // it may be caught up in that.
    const sent = [write('x'.repeat(70_000)), write('Coffee?')];
    await Promise.all(sent);
    await until(() => outgoing().length === 1 && outgoing()[0].progress === 'failed');
    await reconnect();
    await until(() => tomas.texts().includes('Coffee?'));
    // One try from writing and one unattended make 2, where `mayGoOut` stops; the next login must
    // not add a third.
    await until(() => outgoing()[0].tries === 2 && outgoing()[0].progress === 'failed');
    await reconnect();
    expect(await write('Now?')).toBe(true);
    expect(outgoing()).toMatchObject([{ tries: 2 }]);
  });

  test('what arrived when only the answer was lost is not sent again', async () => {
    const room = { roomId: 'session-1', title: 'Mosses' };
    const say = (message: string) =>
      store.dispatch(sendGroupMessage({ conversation: room, message }));
    await say('Yes');
    // The first message has started the room, so its id and jid can be read only now.
    const [{ id, jid }] = Object.values(store.getState().talk.groupConversations);
    await tomas.enterRoom(jid);
    const here = { ...room, id, jid };
    const sayAgain = (message: string) =>
      store.dispatch(sendGroupMessage({ conversation: here, message }));

    // The device's clock is ten minutes fast.
    const { now } = Date;
    // 600,000 ms is just what `CLOCK_ERROR` allows for. `now` was taken before the spy, so the
    // mock calls the real clock and not itself.
    jest.spyOn(Date, 'now').mockImplementation(() => now() + 600_000);
    // What `INES` sends still arrives, but no answer comes back, so the three sends stay open
    // until the connection goes.
    await demo.chat.goSilent(INES, { hears: true });
    // Equal texts in a room can't be told apart by name in its archive, so `found` has to give
    // each its own copy.
    const sent = [write('Coffee?'), sayAgain('Yes'), sayAgain('Yes')];
    // Everything has arrived though nobody knows it here: sending again without a search would
    // double it.
    await until(() => tomas.texts().length === 1 && tomas.roomTexts().length === 2);
    await reconnect();
    await Promise.all(sent);
    await until(() => outgoing().length === 0);
    await tomas.write('Thanks', INES);
    await sayAgain('Bye');
    // The 'Yes' that started the room was said before this phone entered, so two are right and not
    // three.
    expect([tomas.texts(), tomas.roomTexts()]).toEqual([['Coffee?'], ['Yes', 'Yes', 'Bye']]);
  });
});
