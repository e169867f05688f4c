/*
 * Feeds hand-built stanzas to parseStanza as user 4711 and compares what it makes of them, with no
 * connection involved. Small builders supply the parts that the cases share, and each case adds
 * the sender, stamp or type that matters to it. The answer to whatever is ignored is undefined.
 */
import { xmlElement as xml, type XmlElement } from '../../platform/chat/xmlElement';
import { parseStanza } from './parseStanza';

// The test build's chat host is "localhost".
const OWN = '4711@localhost';
const STAMP = '1804151730250417';
/**
 * Sixteen digits like STAMP, so its form alone would not have it turned down, and earlier than the
 * present, which the last test relies on.
 */
const FORGED = '1704151730250417';

const stamp = (id: string, by?: string) => xml('stanza-id', { xmlns: 'urn:xmpp:sid:0', by, id });
const message = (type: string, from: string, ...children: XmlElement[]) =>
  xml('message', { type, from }, xml('body', {}, 'Hi'), ...children);
/**
 * readIq knows a roster by the id roster_1; `attrs` lets a case choose the sender.
 */
const list = (attrs: XmlElement['attrs']) =>
  xml(
    'iq',
    { id: 'roster_1', type: 'result', ...attrs },
    xml('query', {}, xml('item', { jid: OWN })),
  );

test('a private message counts also when it waited, one of a room does not', () => {
  const delay = xml('delay');
  const waited = message('chat', '42@localhost/phone', stamp(STAMP, OWN), delay);
  expect(parseStanza(waited, OWN)).toMatchObject({
    kind: 'message',
    data: {
      conversation: { id: 42, jid: '42@localhost' },
      message: { id: Number(STAMP), timestamp: STAMP, txt: 'Hi', nick: '42', participant: 42 },
    },
  });
  // Room and nick would pass: the delay alone makes it undefined.
  const replayed = message('groupchat', '87@conference.localhost/42', delay);
  expect(parseStanza(replayed, OWN)).toBeUndefined();
});

// Different checks stop these. 'The room itself', for example, has no resource, so its nick is ''
// and fails the test for digits.
test.each([
  ['a member of another server', message('chat', '42@elsewhere.org/x')],
  ['somebody in a room who writes privately', message('chat', '42@conference.localhost/7')],
  ['the server itself', message('chat', 'localhost')],
  ['a room of another server', message('groupchat', '87@conference.elsewhere.org/42')],
  ['the room itself', message('groupchat', '87@conference.localhost')],
  ['a name that is no user id', message('groupchat', '87@conference.localhost/Moderator')],
  [
    'a stranger who wants to see when the user is there',
    xml('presence', { type: 'subscribe', from: '42@elsewhere.org' }),
  ],
  ['a false roster', list({ from: '42@localhost/x' })],
  ['the own presence', xml('presence', { from: `${OWN}/a`, to: `${OWN}/a` })],
  ['a message without a text', xml('message', { type: 'chat', from: '42@localhost/x' })],
])('does not listen to %s', (_, stanza) => {
  expect(parseStanza(stanza, OWN)).toBeUndefined();
});

test.each([undefined, OWN, 'localhost'])('takes the roster from %s', (from) => {
  expect(parseStanza(list({ from }), OWN)).toEqual({ kind: 'roster', jids: [OWN] });
});

test("only the server's own stamp says when a message was sent", () => {
  const timeOf = (...stamps: XmlElement[]) => {
    const incoming = parseStanza(message('chat', '42@localhost/x', ...stamps), OWN);
    return incoming?.kind === 'message' && incoming.data.message.timestamp;
  };
  // The last round forges the user's own archive, too. Both stamps then match, and STAMP wins
  // because it comes last.
  for (const by of ['42@localhost', undefined, OWN])
    expect(timeOf(stamp(FORGED, by), stamp(STAMP, OWN))).toBe(STAMP);
  // Without one the present time stands in, a little later for each message.
  const [first, second] = [timeOf(stamp(FORGED, '42@localhost')), timeOf(stamp(FORGED))].map(
    Number,
  );
  expect(first).toBeGreaterThan(Number(FORGED));
  // Two guesses within one millisecond would be equal if guessTimestamp did not add one: in
  // millisecond 5 they are 5000 and 5001.
  expect(second).toBeGreaterThan(first);
});
