import { xmlElement as xml, type XmlElement } from '../../platform/chat/xmlElement';

/** Every stanza that the app sends. */

const BLOCKING = 'urn:xmpp:blocking';
const ROSTER = 'jabber:iq:roster';
const MUC = 'http://jabber.org/protocol/muc';

const request = (id: string, name: string, xmlns: string) =>
  xml('iq', { id, type: 'get' }, xml(name, { xmlns }));

const change = (id: string, name: string, xmlns: string, jid: string) =>
  xml('iq', { id, type: 'set' }, xml(name, { xmlns }, xml('item', { jid })));

export const rosterRequest = () => request('roster_1', 'query', ROSTER);
export const rosterAddition = (jid: string) => change('roster_add', 'query', ROSTER, jid);
export const blockListRequest = () => request('blocklist_1', 'blocklist', BLOCKING);
export const block = (jid: string) => change('block_1', 'block', BLOCKING, jid);
export const unblock = (jid: string) => change('unblock_1', 'unblock', BLOCKING, jid);

/** Servers keep such an element for the apps of one account (XEP-0049). */
const NOTES = 'jabber:iq:private';
export const SEEN = 'urn:society:chat:seen';

const withNote = (type: 'get' | 'set', ...seen: XmlElement[]) =>
  xml('iq', { type }, xml('query', { xmlns: NOTES }, xml('seen', { xmlns: SEEN }, ...seen)));

export const seenRequest = () => withNote('get');

/** By `conversationKey`: the time stamp of the newest message seen. */
export const seenChange = (stamps: [key: string, until: string][]) =>
  withNote('set', ...stamps.map(([id, until]) => xml('conversation', { id, until })));

/** To the user's own devices. As it has no text, nobody keeps it for those that are away. */
export const seenNotice = (ownJid: string) =>
  xml('message', { type: 'chat', to: ownJid }, xml('seen', { xmlns: SEEN }));

export const presence = (attrs: XmlElement['attrs'] = {}) => xml('presence', attrs);

/** A room's history comes over the backend. */
export const join = (room: string, nick: string | number) =>
  xml(
    'presence',
    { to: `${room}/${nick}` },
    xml('x', { xmlns: MUC }, xml('history', { maxchars: '0' })),
  );
export const leave = (room: string, nick: string | number) =>
  presence({ to: `${room}/${nick}`, type: 'unavailable' });

/** No XML can carry these: a server would end the connection. */
const FORBIDDEN = /[^\t\n\r\u{20}-\u{D7FF}\u{E000}-\u{FFFD}\u{10000}-\u{10FFFF}]/gu;

type Text = { to: string; text: string; id: string; isPrivate: boolean };

export const message = ({ to, text, id, isPrivate }: Text) =>
  xml(
    'message',
    { type: isPrivate ? 'chat' : 'groupchat', to, id },
    xml('body', {}, text.replace(FORBIDDEN, '')),
  );
