import { demo } from '../../app/testing/demoServer';
import { getRoomJid, getUserJid } from './addresses';
import { INES, Phone, testConnection, TOMAS, until } from './connectionCases';

testConnection();

test('the server gets every stanza to the letter', async () => {
  const { client, write, connect, rosters } = new Phone(INES);
  await connect();
  await until(() => rosters.length > 0);
  const [room, tomas] = [getRoomJid(900001), getUserJid(TOMAS)];
  await client.joinRooms({ rooms: [{ jid: room }], userId: INES });
  await client.leaveRooms({ rooms: [{ jid: room }], userId: INES });
  await client.addToRoster(tomas);
  client.subscribe(tomas);
  client.acceptSubscription(tomas);
  client.blockUser(tomas);
  client.unblockUser(tomas);
  client.getBlockList();
  await write('<&"\'🐚\u0007', tomas);
  await client.disconnect();
  const stanzas = (await demo.chat.received()).map(({ stanza }) =>
    stanza.replace(' xmlns="jabber:client"', ''),
  );
  const item = `<item jid="${tomas}"/>`;
  expect(stanzas.filter((stanza) => !/urn:xmpp:ping|type="error"/.test(stanza))).toEqual([
    '<iq id="roster_1" type="get"><query xmlns="jabber:iq:roster"/></iq>',
    '<presence/>',
    `<presence to="${room}/4711"><x xmlns="http://jabber.org/protocol/muc"><history maxchars="0"/></x></presence>`,
    `<presence to="${room}/4711" type="unavailable"/>`,
    `<iq id="roster_add" type="set"><query xmlns="jabber:iq:roster">${item}</query></iq>`,
    `<presence to="${tomas}" type="subscribe"/>`,
    `<presence to="${tomas}" type="subscribed"/>`,
    `<presence to="${tomas}" type="unavailable"/>`,
    `<iq id="block_1" type="set"><block xmlns="urn:xmpp:blocking">${item}</block></iq>`,
    `<iq id="unblock_1" type="set"><unblock xmlns="urn:xmpp:blocking">${item}</unblock></iq>`,
    `<presence to="${tomas}"/>`,
    '<iq id="blocklist_1" type="get"><blocklist xmlns="urn:xmpp:blocking"/></iq>',
    `<message type="chat" to="${tomas}"><body>&lt;&amp;&quot;&apos;🐚</body></message>`,
    '<presence type="unavailable"/>',
  ]);
});
