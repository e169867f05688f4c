import { on } from 'node:events';
import type { WebSocket } from 'ws';
import { parseXml, toText, xml, type Xml } from './xml.ts';

const FRAMING = 'urn:ietf:params:xml:ns:xmpp-framing';

/** Ends the connection with the error of this name. */
export class StreamError extends Error {}

class Closed extends Error {}

/** One connection: each of its messages is one XML element. */
export type Wire = {
  next(): Promise<Xml>;
  send(element: Xml): void;
  sendText(text: string): void;
  /** From now on nothing passes, and neither side is told. */
  mute(): void;
  end(reason: unknown): void;
};

export function openWire(socket: WebSocket): Wire {
  const messages = on(socket, 'message', { close: ['close'] });
  let isMute = false;

  function sendText(text: string) {
    if (!isMute && socket.readyState === socket.OPEN) socket.send(text);
  }
  const send = (element: Xml) => sendText(toText(element));

  async function next(): Promise<Xml> {
    const { done, value } = await messages.next();
    if (done) throw new Closed();
    if (isMute) return next();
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
    mute: () => void (isMute = true),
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
