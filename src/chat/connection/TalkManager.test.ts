/*
 * Runs the chat client against the servers in `chatServers`, then against a Prosody with looser
 * rules, and last compares the raw stanzas that it sends. Each `Phone` stands for one device with
 * its own client and collects what its handlers are told. A test writes from one phone, waits with
 * `until` for the effect on another, and then compares the whole list, so that repeated or extra
 * messages show too. Where something must not arrive, the test first awaits a later message or an
 * answer of the server, since without that a check could pass merely by being early.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { getUserJid } from '../../app/chatAddresses';
import { xmlElement as xml } from '../../platform/chat/xmlElement';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { readArchivedStanza, talkApi } from '../talkApi';
import { chatServers, hasProsody } from '../testing/chatServers';
import { INES, NOOR, Phone, ROOM, TOMAS, until } from '../testing/Phone';
import { Refused } from './TalkManager';

describe.each(chatServers)('with $server', ({ options }) => {
  runDemoServer(...options);
  let ines: Phone;
  let tomas: Phone;

  // The phones are made but not connected, because several tests depend on who logs in first, or
  // on somebody still being away.
  beforeEach(() => {
    createTestStore();
    [ines, tomas] = [new Phone(INES), new Phone(TOMAS)];
  });

  const connect = async (...phones: Phone[]) => {
    for (const phone of phones) await phone.connect();
  };

  test('a message arrives as it was typed, and is in the archive by then', async () => {
    await connect(ines, tomas);
    await signIn(TOMAS);
    // Markup, both kinds of quotes, an emoji, a line break and something that looks like JSON:
    // escaping twice or parsing the text on the way would change it.
    const text = '<b>"Salt" & \'sand\'</b> 🐚\n{"type":"x"}';
    await ines.write(text, TOMAS);
    await until(() => tomas.messages.length > 0);
    const [{ conversation, message }] = tomas.messages;
    expect(conversation).toEqual({ id: INES, jid: getUserJid(INES) });
    expect(message).toMatchObject({ txt: text, nick: String(INES), participant: INES });
    // Another app of his tells that it came. That is in some archives, too.
    const receipt = xml('received', { xmlns: 'urn:xmpp:receipts', id: message.stanzaId });
    await tomas.send(xml('message', { type: 'chat', to: conversation.jid }, receipt));
    // The answer comes after all that was sent before it has been handled, so the receipt has
    // reached the server when the archive is asked. With `limit: 1` an archived receipt could
    // otherwise take the place of the text.
    await tomas.client.getBlockList();
    const [kept] = await talkApi.getPrivateChatMessages({
      userId: TOMAS,
      from: getUserJid(INES),
      limit: 1,
    });
    expect(kept.txt).toBe(text);
    expect(String(kept.timestamp)).toBe(message.timestamp);
    expect(readArchivedStanza(kept).nick).toBe(String(INES));
  });

  test('what comes while nobody is there waits, and comes once', async () => {
    await connect(ines);
    await ines.write('one', TOMAS);
    await ines.write('two', TOMAS);
    await connect(tomas);
    await until(() => tomas.messages.length > 1);
    await tomas.client.disconnect();
    await connect(tomas);
    // The third message marks the end: had the second login brought 'one' and 'two' again, they
    // would stand before 'three' in the list.
    await ines.write('three', TOMAS);
    await until(() => tomas.texts().includes('three'));
    expect(tomas.texts()).toEqual(['one', 'two', 'three']);
  });

  test('each sees when the other comes and goes', async () => {
    await connect(ines, tomas);
    for (const [one, other] of [
      [ines, TOMAS],
      [tomas, INES],
    ] as const) {
      // The roster entry is awaited before the request for presence goes out. Nobody accepts here
      // by hand, as the client answers each request with `acceptSubscription` itself.
      await one.client.addToRoster(getUserJid(other));
      one.client.subscribe(getUserJid(other));
    }
    await until(() => ines.online[TOMAS] && tomas.online[INES]);
    // Only the presence is withdrawn; the connection stays open, so the same client can come back
    // without a new login.
    await tomas.client.updateMyStatus(false);
    await until(() => !ines.online[TOMAS]);
    await tomas.client.updateMyStatus(true);
    await until(() => ines.online[TOMAS]);

    // A second device on the same account. Its presence has to keep Tomás online when the first
    // one leaves.
    const tablet = new Phone(TOMAS);
    await connect(tablet);
    // By its answers the server has told that he has come with one device, and left with the other.
    await tablet.client.getBlockList();
    await tomas.client.disconnect();
    await ines.client.getBlockList();
    expect(ines.online[TOMAS]).toBe(true);
    // While Inés is unavailable the server tells her of nobody, so she never hears that the tablet
    // leaves. Her client has to drop the presences it knew, or Tomás would stay online for her
    // after her return.
    await ines.client.updateMyStatus(false);
    await tablet.client.disconnect();
    await ines.client.updateMyStatus(true);
    await ines.client.getRoster();
    await until(() => ines.rosters.length > 1);
    expect(ines.online[TOMAS]).toBe(false);
    // The first roster is from the login, before Tomás was added, and the second is the one just
    // asked for.
    expect(ines.rosters).toEqual([[], [getUserJid(TOMAS)]]);
  });

  test('nothing comes from a blocked member', async () => {
    const tablet = new Phone(TOMAS);
    await connect(ines, tomas, tablet);
    // Servers announce changes of the block list only to devices that have asked for it. The
    // tablet's client then requests the whole list anew, which is what fills `blocked` below.
    await tablet.client.getBlockList();
    await tomas.client.blockUser(getUserJid(INES));
    await until(() => tablet.blocked.length > 0);
    expect(tablet.blocked).toEqual([getUserJid(INES)]);
    // The server's error stanza is matched by address and id to the waiting message, which turns a
    // plain failure into `Refused`.
    await expect(ines.write('blocked', TOMAS)).rejects.toThrow(Refused);
    await tomas.client.unblockUser(getUserJid(INES));
    await until(() => tablet.blocked.length === 0);
    // With the tablet gone, one device is left to get what is written to Tomás, so the message
    // can't end up on the other.
    await tablet.client.disconnect();
    await tomas.write('You may write again', INES);
    await until(() => ines.messages.length > 0);
    await ines.write('free', TOMAS);
    await until(() => tomas.texts().includes('free'));
    // 'blocked' is missing although the block is over: the server has refused it, not kept it for
    // later.
    expect(tomas.texts()).toEqual(['free']);
  });

  test('what a member has read is known to all their devices, and to nobody else', async () => {
    const tablet = new Phone(INES);
    await connect(ines, tablet, tomas);
    // `readSeen` drops all stamps that don't have exactly 16 digits and all keys but a number,
    // with or without `private/` before it. A shorter stamp here would come back as an empty
    // object.
    const seen = { [TOMAS]: '1804151730250417' };
    await ines.client.writeSeen(Object.entries(seen));
    await until(() => tablet.readElsewhere > 0);
    expect(await tablet.client.readSeen()).toEqual(seen);
    // The order inside the array matters: the request is answered first, and a notice that had
    // wrongly gone to Tomás would have been counted by then.
    expect([await tomas.client.readSeen(), tomas.readElsewhere]).toEqual([{}, 0]);
  });

  test('nobody dates their messages', async () => {
    await connect(ines, tomas);
    const to = getUserJid(TOMAS);
    // A forged archive id in Tomás's name. Ids are read as microseconds, so this one would date
    // the message to July 2033.
    const stamp = xml('stanza-id', {
      ...{ xmlns: 'urn:xmpp:sid:0', by: to, id: '2004151730250417' },
    });
    // The hint asks the server not to archive the message. It is tried as well because a server
    // might then set no id of its own and let the forged one through.
    const hint = xml('no-store', { xmlns: 'urn:xmpp:hints' });
    for (const more of [[stamp], [stamp, hint]])
      await ines.send(xml('message', { type: 'chat', to }, xml('body', {}, 'Hi'), ...more));
    await until(() => tomas.messages.length > 1);
    for (const { message } of tomas.messages)
      expect(Math.abs(message.id / 1000 - Date.now())).toBeLessThan(30_000);
  });

  test("nobody enters a room under another member's number", async () => {
    await connect(ines, tomas);
    await ines.write('It is me', ROOM);
    await ines.client.leaveRooms({ rooms: [{ jid: ROOM }], userId: INES });
    const muc = xml('x', { xmlns: 'http://jabber.org/protocol/muc' });
    // Sent as a raw stanza, since the client itself enters rooms only under the user's own number.
    // Inés has left, so her number is free to be tried.
    await tomas.send(xml('presence', { to: `${ROOM}/${INES}`, id: 'a' }, muc));
    const lie = xml('body', {}, 'It is still me');
    await tomas.send(xml('message', { type: 'groupchat', to: ROOM, id: 'b' }, lie));
    await ines.write('I am back', ROOM);
    await tomas.write('And I am here', ROOM);
    await until(() => ines.roomMessages.length === 3);
    expect(ines.roomMessages.map(({ message }) => message.nick)).toEqual(
      [INES, INES, TOMAS].map(String),
    );
  });

  test('a room sends everything to everybody in it, and nothing to others', async () => {
    await connect(ines, tomas);
    await signIn(INES);
    const room = { rooms: [{ jid: ROOM }], userId: TOMAS };
    // A first message enters the room by itself.
    await ines.write('Anybody here?', ROOM);
    await tomas.client.joinRooms(room);
    await tomas.write('Yes', ROOM);
    await tomas.client.leaveRooms(room);
    // Without this wait the server might handle 'Bye' before his leaving, as the two come over
    // different connections.
    await tomas.waitForServer();
    await ines.write('Bye', ROOM);
    expect(ines.roomTexts()).toEqual(['Anybody here?', 'Yes', 'Bye']);
    // He gets neither what was said before he came, because joining asks for no history, nor what
    // follows his leaving.
    expect(tomas.roomTexts()).toEqual(['Yes']);
    expect(tomas.roomMessages[0]).toMatchObject({
      conversation: { id: 900001, jid: ROOM },
      message: { nick: String(TOMAS), participant: TOMAS },
    });
    const kept = await talkApi.getGroupChatMessages({ room: ROOM, limit: 2 });
    expect(kept.map(({ txt, nick }) => [txt, nick])).toEqual([
      ['Bye', String(INES)],
      ['Yes', String(TOMAS)],
    ]);
  });

  test('after a lost connection the roster comes again, and the rooms go on', async () => {
    await connect(tomas, ines);
    await ines.write('one', ROOM);
    await tomas.write('two', ROOM);
    await until(() => ines.roomTexts().includes('two'));
    // Nobody calls `connect` again: the clients log in by themselves, and each login requests the
    // roster and enters the remembered rooms. The second roster is therefore the sign that both
    // are back.
    await demo.chat.setDown(true);
    await demo.chat.setDown(false);
    await until(() => [ines, tomas].every(({ rosters }) => rosters.length > 1));
    await ines.write('three', ROOM);
    await tomas.write('four', ROOM);
    await until(() => ines.roomTexts().includes('four'));
    expect(ines.roomTexts()).toEqual(['one', 'two', 'three', 'four']);
    expect(tomas.roomTexts()).toEqual(['two', 'three', 'four']);
  });

  test('a message into a network that has vanished fails, and the next one arrives', async () => {
    await connect(tomas, ines);
    await demo.chat.goSilent(INES);
    // The connection still looks open at this moment, so the message has to fail for want of an
    // answer instead of waiting forever.
    await expect(ines.write('lost', TOMAS)).rejects.toThrow();
    await ines.write('found', TOMAS);
    await until(() => tomas.messages.length > 0);
    expect(tomas.texts()).toEqual(['found']);
  });

  test('a refused login ends the attempts, and a right one follows', async () => {
    await ines.connect({ jpassword: 'wrong' });
    // A refusal clears `jid` and drops the connection, which is why the next message fails at once
    // instead of waiting for a login.
    await until(() => ines.client.jid === undefined);
    await expect(ines.write('Hello?', ROOM)).rejects.toThrow();
    await connect(ines);
    await ines.write('Hello!', ROOM);
  });
});

(hasProsody ? describe : describe.skip)('with a Prosody that ties no number to an account', () => {
  runDemoServer('--lax-prosody');

  test('a member who speaks as somebody else is heard as who they are', async () => {
    createTestStore();
    const accounts = (await demo.state()).accounts as object[];
    await demo.has({ accounts: accounts.map((one) => ({ ...one, confirmed: true })) });
    const phones = [INES, TOMAS, NOOR].map((id) => new Phone(id));
    const [ines, tomas, noor] = phones;
    // All three enter under their own numbers first, so Noor's client learns which account or
    // occupant id belongs to Tomás before he changes his name.
    for (const phone of phones) {
      await phone.connect();
      await phone.write('Hello', ROOM);
    }
    await ines.client.leaveRooms({ rooms: [{ jid: ROOM }], userId: INES });
    // By its answer the server has seen her leave.
    await ines.client.getBlockList();
    // Tomás is already in the room, so this presence only changes his name there. It works because
    // Inés has given hers up.
    await tomas.send(xml('presence', { to: `${ROOM}/${INES}`, id: 'a' }));
    const lie = xml('body', {}, 'I, Inés, resign');
    await tomas.send(xml('message', { type: 'groupchat', to: ROOM, id: 'b' }, lie));
    await until(() => noor.roomTexts().includes('I, Inés, resign'));
    expect(noor.roomMessages.at(-1)!.message).toMatchObject({
      nick: String(TOMAS),
      participant: TOMAS,
    });
  });
});

describe('on the wire', () => {
  runDemoServer();

  test('the server gets every stanza to the letter', async () => {
    const { client, write, connect } = new Phone(INES);
    await connect();
    const tomas = getUserJid(TOMAS);
    await client.joinRooms({ rooms: [{ jid: ROOM }], userId: INES });
    await client.leaveRooms({ rooms: [{ jid: ROOM }], userId: INES });
    await client.addToRoster(tomas);
    client.subscribe(tomas);
    client.acceptSubscription(tomas);
    await client.blockUser(tomas);
    await client.unblockUser(tomas);
    client.getBlockList();
    // The markup characters must arrive escaped, while the control character is dropped, as XML
    // 1.0 does not allow it even when escaped.
    await write('<&"\'🐚\u0007', TOMAS, 'one');
    await client.disconnect();
    const stanzas = (await demo.chat.received()).map(({ stanza }) =>
      stanza.replace(' xmlns="jabber:client"', ''),
    );
    const item = `<item jid="${tomas}"/>`;
    // Pings and error answers depend on timing and on the server, so they are left out. The order
    // of the rest counts: the user goes offline for somebody before blocking them, and shows up
    // again only after unblocking.
    expect(stanzas.filter((stanza) => !/urn:xmpp:ping|type="error"/.test(stanza))).toEqual([
      '<iq id="roster_1" type="get"><query xmlns="jabber:iq:roster"/></iq>',
      '<presence/>',
      `<presence to="${ROOM}/4711"><x xmlns="http://jabber.org/protocol/muc"><history maxchars="0"/></x></presence>`,
      `<presence to="${ROOM}/4711" type="unavailable"/>`,
      `<iq id="roster_add" type="set"><query xmlns="jabber:iq:roster">${item}</query></iq>`,
      `<presence to="${tomas}" type="subscribe"/>`,
      `<presence to="${tomas}" type="subscribed"/>`,
      `<presence to="${tomas}" type="unavailable"/>`,
      `<iq id="block_1" type="set"><block xmlns="urn:xmpp:blocking">${item}</block></iq>`,
      `<iq id="unblock_1" type="set"><unblock xmlns="urn:xmpp:blocking">${item}</unblock></iq>`,
      `<presence to="${tomas}"/>`,
      '<iq id="blocklist_1" type="get"><blocklist xmlns="urn:xmpp:blocking"/></iq>',
      `<message type="chat" to="${tomas}" id="one"><body>&lt;&amp;&quot;&apos;🐚</body></message>`,
      '<presence type="unavailable"/>',
    ]);
  });
});
