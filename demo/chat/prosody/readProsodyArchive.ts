/*
 * Reads conversations from a chat server's archive and gives them as ArchivedMessage, newest
 * first. The returned function asks for page after page until it has enough or nothing older is
 * left. Each page is one query in readPage over a connection that is kept per user, and toMessage
 * turns every result into one message or none.
 */
import { client, xml, type Client } from '@xmpp/client';
import { HOST, readJid, roomJid, userJid } from '../addresses.ts';
import type { ArchivedMessage, Conversation, Page, ReadArchive } from '../chatState.ts';
import { passwordOf } from '../logIn.ts';

const MAM = 'urn:xmpp:mam:2';
const RSM = 'http://jabber.org/protocol/rsm';
/** Anybody may read a room. */
const ROOM_READER = 4711;

type Stanza = ReturnType<typeof xml>;

async function logIn(service: string, userId: number): Promise<Client> {
  const username = String(userId);
  const xmpp = client({ service, domain: HOST, username, password: passwordOf(userId) });
  // A broken connection is not mended here: it leaves the logins map, and the next read logs in
  // anew.
  xmpp.reconnect.stop();
  // An emitter without a listener for errors would throw and end the process; a failed start still
  // rejects below.
  xmpp.on('error', () => undefined);
  await xmpp.start();
  return xmpp;
}

function queryOf(conversation: Conversation, { limit, before }: Page, queryid: string): Stanza {
  const field = (name: string, value: string) =>
    xml('field', { var: name }, xml('value', {}, value));
  // Without a peer there is no filter, and the query covers the whole archive it is sent to.
  const filter =
    'peer' in conversation && conversation.peer ? [field('with', userJid(conversation.peer))] : [];
  const form = xml(
    'x',
    { xmlns: 'jabber:x:data', type: 'submit' },
    field('FORM_TYPE', MAM),
    ...filter,
  );
  // An empty before element asks for the newest page, one with an id for the page that ends just
  // before that message.
  const last = xml('before', {}, ...(before ? [String(before)] : []));
  // An infinite limit cannot be written as a number, so the server then chooses the page size.
  const max = Number.isFinite(limit) ? [xml('max', {}, String(limit))] : [];
  const page = xml('set', { xmlns: RSM }, ...max, last);
  return xml('query', { xmlns: MAM, queryid }, form, page);
}

/** Nothing for what has no text, such as the receipt of another app. */
function toMessage(result: Stanza, inRoom: boolean): ArchivedMessage[] {
  const message = result.getChild('forwarded')?.getChild('message');
  const txt = message?.getChildText('body');
  if (!message || typeof txt !== 'string') return [];
  const { id: stanzaId, ...attrs } = message.attrs;
  const [from, to] = [readJid(attrs.from), readJid(attrs.to)];
  const common = { timestamp: Number(result.attrs.id), inRoom, txt, stanzaId };
  // In a room the sender's number is the resource of the address and the room is its id: user 7 in
  // room 12 gives from 7, to 12.
  return inRoom
    ? [{ ...common, from: Number(from!.resource), to: from!.id }]
    : [{ ...common, from: from!.id, to: to!.id }];
}

/** Asks the server's archive (XEP-0313), as the user whose conversation it is. */
export function createArchiveReader(service: string): ReadArchive {
  const logins = new Map<number, Promise<Client>>();
  let count = 0;

  async function connectionOf(userId: number): Promise<Client> {
    const known = logins.get(userId);
    if (known) return known;
    const login = logIn(service, userId);
    // The promise is stored before it is awaited, so two reads at the same time share one login.
    logins.set(userId, login);
    (await login).on('disconnect', () => logins.delete(userId));
    return login;
  }

  /** Newest first, with the word that there are no older ones. */
  async function readPage(conversation: Conversation, page: Page) {
    const inRoom = 'room' in conversation;
    const xmpp = await connectionOf(inRoom ? ROOM_READER : conversation.user);
    const id = `query-${++count}`;
    const results: Stanza[] = [];
    const collect = (stanza: Stanza) => {
      const result = stanza.getChild('result', MAM);
      // Several queries can run on one connection, so only results with this query's id count.
      // They come oldest first, and unshift turns them round.
      if (result?.attrs.queryid === id) results.unshift(result);
    };
    // Must be in place before the request, because the results arrive ahead of its answer.
    xmpp.on('stanza', collect);
    const to = inRoom ? roomJid(conversation.room) : undefined;
    const query = xml('iq', { type: 'set', to }, queryOf(conversation, page, id));
    try {
      const answer = await xmpp.iqCaller.request(query);
      return { results, isLast: answer.getChild('fin')?.attrs.complete === 'true' };
    } catch (error) {
      // Nobody has been in the room yet.
      if ((error as { condition?: string }).condition !== 'item-not-found') throw error;
      return { results, isLast: true };
    } finally {
      xmpp.removeListener('stanza', collect);
    }
  }

  return async (conversation, { limit, before }) => {
    const found: ArchivedMessage[] = [];
    let oldest = before;
    // The server gives as many as it likes, and counts what has no text.
    for (let isLast = false; !isLast && found.length < limit;) {
      // With a limit of 20 and 15 texts among the first 20 results, the next round asks for 5
      // more, older than the last one seen.
      const page = await readPage(conversation, { limit: limit - found.length, before: oldest });
      found.push(...page.results.flatMap((result) => toMessage(result, 'room' in conversation)));
      // An empty page must end the loop: oldest would become NaN, which queryOf takes for no
      // position, and reading would start again at the newest.
      isLast = page.isLast || page.results.length === 0;
      // Taken from the raw results, so that messages without text move the position on too.
      oldest = Number(page.results.at(-1)?.attrs.id);
    }
    return found;
  };
}
