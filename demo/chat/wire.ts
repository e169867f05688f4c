import { on } from 'node:events';
import type { WebSocket } from 'ws';
import { parseXml, toText, xml, type Xml } from './xml.ts';

const FRAMING = 'urn:ietf:params:xml:ns:xmpp-framing';

/** In bytes. Servers are often set up with this one. */
export const LARGEST_STANZA = 65_536;

/** Ends the connection with the error of this name. */
export class StreamError extends Error {}

class Closed extends Error {}

/** One connection: each of its messages is one XML element. */
export type Wire = {
  next(): Promise<Xml>;
  send(element: Xml): void;
  sendText(text: string): void;
  /** From now on nothing passes, or only what the device sends, and neither side is told. */
  mute(hears?: boolean): void;
  end(reason: unknown): void;
};

export function openWire(socket: WebSocket): Wire {
  const messages = on(socket, 'message', { close: ['close'] });
  let isMute = false;
  let isDeaf = false;

  function sendText(text: string) {
    if (!isMute && socket.readyState === socket.OPEN) socket.send(text);
  }
  const send = (element: Xml) => sendText(toText(element));

  async function next(): Promise<Xml> {
    const { done, value } = await messages.next();
    if (done) throw new Closed();
    if (isDeaf) return next();
    if (value[0].length > LARGEST_STANZA) throw new StreamError('policy-violation');
    let element: Xml;
    try {
      element = parseXml(String(value[0]));
    } catch {
      throw new StreamError('not-well-formed');
    }
    if (element.name === 'close') throw new Closed();
    return element;
  }

  return {
    next,
    send,
    sendText,
    mute(hears = false) {
      isMute = true;
      isDeaf = !hears;
    },
    end(reason) {
      if (reason instanceof StreamError) {
        const condition = xml(reason.message, { xmlns: 'urn:ietf:params:xml:ns:xmpp-streams' });
        const streams = 'http://etherx.jabber.org/streams';
        send(xml('stream:error', { 'xmlns:stream': streams }, condition));
      } else if (!(reason instanceof Closed)) {
        console.error(reason);
      }
      send(xml('close', { xmlns: FRAMING }));
      socket.close();
    },
  };
}
