/*
 * Takes a new connection through the XMPP handshake over WebSocket until it has a user and a
 * resource. The order is fixed: open a stream, authenticate, open the stream again, bind a
 * resource. Each step waits for the next stanza from the wire and answers it. A `Refusal` lets the
 * client try again, while a `StreamError` leaves `logIn` and ends the attempt.
 */
import { createHash, createHmac, pbkdf2Sync, randomBytes, timingSafeEqual } from 'node:crypto';
import { mix } from '../content/random.ts';
import { HOST, userJid } from './addresses.ts';
import { StreamError, type Wire } from './wire.ts';
import { childOf, textOf, xml, type Xml } from './xml.ts';

const FRAMING = 'urn:ietf:params:xml:ns:xmpp-framing';
const SASL = 'urn:ietf:params:xml:ns:xmpp-sasl';
const BIND = 'urn:ietf:params:xml:ns:xmpp-bind';

/**
 * Marks wrong credentials or an unusable message, which `authenticate` answers with a failure;
 * other errors pass through it.
 */
class Refusal extends Error {}

/** Follows from the id: a device stays signed in over a restart of this server. */
export const passwordOf = (userId: number) => mix(userId, 5222).toString(36);

/** The app gives the part before the "@" as its name. */
function passwordFor(name: string): string {
  // Digits only, because `Number` would also accept forms such as `1e3`.
  if (!/^\d+$/.test(name)) throw new Refusal(`${name} is no user name`);
  return passwordOf(Number(name));
}

const decode = (element: Xml) => Buffer.from(textOf(element), 'base64').toString('utf8');
const encode = (text: string) => Buffer.from(text).toString('base64');

function checkPlain(auth: Xml): number {
  // Three parts separated by NUL, of which the first is ignored. A fourth part is refused. A
  // missing name fails the digit test in `passwordFor`.
  const [, name, password, ...more] = decode(auth).split('\0');
  if (more.length > 0 || passwordFor(name) !== password) throw new Refusal('Wrong password');
  return Number(name);
}

const hmac = (key: Buffer, text: string) => createHmac('sha1', key).update(text).digest();

/**
 * Takes two messages from the client: the opening one in `auth`, then the proof that answers the
 * challenge. The password itself never crosses the wire. Both sides sign the same three texts, so
 * `opening`, `challenge` and `answer` must be kept exactly as they were sent.
 */
async function checkScram(auth: Xml, { next, send }: Wire): Promise<number> {
  const [, opening, name, theirs] = /^n,,(n=([^,]+),r=([^,]+))$/.exec(decode(auth)) ?? [];
  if (!theirs) throw new Refusal('Not the first message of SCRAM');
  const [salt, rounds] = [randomBytes(12), 4096];
  // Made of both sides' random parts, so an answer from an earlier exchange does not fit this one.
  const nonce = theirs + randomBytes(12).toString('hex');
  const challenge = `r=${nonce},s=${salt.toString('base64')},i=${rounds}`;
  send(xml('challenge', { xmlns: SASL }, encode(challenge)));

  const response = await next();
  if (response.name !== 'response') throw new StreamError('policy-violation');
  const [, answer, proof] = /^(c=biws,r=[^,]+),p=(.+)$/.exec(decode(response)) ?? [];
  // `biws` is the base64 form of the `n,,` that began the first message. An unreadable response
  // leaves `answer` undefined and is refused here as well, so `proof` is set below.
  if (answer !== `c=biws,r=${nonce}`) throw new Refusal('Another exchange');
  const salted = pbkdf2Sync(passwordFor(name), salt, rounds, 20, 'sha1');
  const clientKey = hmac(salted, 'Client Key');
  const storedKey = createHash('sha1').update(clientKey).digest();
  const signature = hmac(storedKey, [opening, challenge, answer].join(','));
  // The proof that a client with the right password sends: its key, combined byte by byte by XOR
  // with the signature.
  const expected = clientKey.map((byte, index) => byte ^ signature[index]);
  const given = Buffer.from(proof, 'base64');
  // `timingSafeEqual` throws on buffers of different lengths, so the length is tested first; a
  // SHA-1 result has 20 bytes.
  if (given.length !== 20 || !timingSafeEqual(given, expected)) throw new Refusal('Wrong password');
  return Number(name);
}

/**
 * Runs twice in a login, with other features each time: first the mechanisms, then the binding.
 */
async function openStream({ next, send }: Wire, ...features: Xml[]): Promise<void> {
  const { name, attrs } = await next();
  if (name !== 'open' || attrs.xmlns !== FRAMING) throw new StreamError('invalid-namespace');
  if (attrs.to !== HOST) throw new StreamError('host-unknown');
  const id = randomBytes(6).toString('hex');
  send(xml('open', { xmlns: FRAMING, from: HOST, id, version: '1.0' }));
  const streams = 'http://etherx.jabber.org/streams';
  send(xml('stream:features', { 'xmlns:stream': streams }, ...features));
}

async function authenticate(wire: Wire): Promise<number> {
  // Three tries per connection; an unknown mechanism uses one up too.
  for (let attempt = 0; attempt < 3; attempt++) {
    const auth = await wire.next();
    if (auth.name !== 'auth' || auth.attrs.xmlns !== SASL) throw new StreamError('not-authorized');
    try {
      const { mechanism } = auth.attrs;
      if (mechanism === 'PLAIN') return checkPlain(auth);
      // The `await` matters: without it a `Refusal` from `checkScram` would escape the `catch`
      // below.
      if (mechanism === 'SCRAM-SHA-1') return await checkScram(auth, wire);
      wire.send(xml('failure', { xmlns: SASL }, xml('invalid-mechanism')));
    } catch (error) {
      // Broken protocol or a failing wire is no wrong password and must not be answered as one.
      if (!(error instanceof Refusal)) throw error;
      wire.send(xml('failure', { xmlns: SASL }, xml('not-authorized')));
    }
  }
  throw new StreamError('policy-violation');
}

/** Leads a new connection to its first stanza. */
export async function logIn(wire: Wire): Promise<{ userId: number; resource: string }> {
  const mechanisms = ['SCRAM-SHA-1', 'PLAIN'].map((name) => xml('mechanism', {}, name));
  await openStream(wire, xml('mechanisms', { xmlns: SASL }, ...mechanisms));
  const userId = await authenticate(wire);
  wire.send(xml('success', { xmlns: SASL }));

  // After the success the client opens the stream anew, and only now learns that it can bind.
  await openStream(wire, xml('bind', { xmlns: BIND }));
  const request = await wire.next();
  const { id, type } = request.attrs;
  const wish = childOf(request, 'bind', BIND);
  if (request.name !== 'iq' || type !== 'set' || !id || !wish)
    throw new StreamError('not-authorized');
  // The client may name its resource; otherwise it gets eight random hexadecimal digits. The
  // answer repeats the request's `id`, which is why a request without one is turned down above.
  const resource = textOf(childOf(wish, 'resource')) || randomBytes(4).toString('hex');
  const jid = xml('jid', {}, `${userJid(userId)}/${resource}`);
  wire.send(xml('iq', { type: 'result', id }, xml('bind', { xmlns: BIND }, jid)));
  return { userId, resource };
}
