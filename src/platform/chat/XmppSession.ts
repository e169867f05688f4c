import { xml, type Client } from '@xmpp/client';

import { createXmppClient, type XmppAccount } from './xmppClient';
import type { XmlElement } from './xmlElement';

export type SessionEvents = {
  onOnline(): void;
  onStanza(stanza: XmlElement): void;
  onError(error: Error): void;
  /** Comes once, also for a login that never got through. */
  onOver(): void;
};

const LOGIN_LIMIT = 20_000;
const ANSWER_LIMIT = 10_000;
/**
 * Keep-alive. A network can vanish without a word: after such a silence the server is asked for an
 * answer.
 */
const SILENCE_LIMIT = 60_000;

const toXml = ({ name, attrs, children }: XmlElement): ReturnType<typeof xml> =>
  xml(name, attrs, ...children.map((child) => (typeof child === 'string' ? child : toXml(child))));

class ConnectionLost extends Error {
  override message = 'The chat connection was lost.';
}

/** One connection, from its first byte to its loss. */
export class XmppSession {
  private readonly xmpp: Client;
  private isOver = false;
  private lastHeard = 0;
  private timer = setTimeout(() => void this.end(), LOGIN_LIMIT);

  constructor(
    account: XmppAccount,
    private readonly events: SessionEvents,
  ) {
    this.xmpp = createXmppClient(account);
    this.xmpp.on('error', (error: Error) => !this.isOver && events.onError(error));
    this.xmpp.on('disconnect', () => void this.end());
    this.xmpp.on('element', () => (this.lastHeard = Date.now()));
    this.xmpp.on('stanza', (stanza) => !this.isOver && events.onStanza(stanza as XmlElement));
    this.xmpp.on('online', () => {
      if (this.isOver) return;
      this.listenForLife();
      events.onOnline();
    });
    this.open(account).catch(() => undefined);
    // The client stops listening to a socket that takes long to close: its last error would be thrown.
    this.xmpp.socket?.on('error', () => undefined);
  }

  /** Not by the client's `start`: when the opening fails, that also rejects a promise nobody has. */
  private async open({ service, domain }: XmppAccount): Promise<void> {
    await this.xmpp.connect(service);
    await this.xmpp.open({ domain });
  }

  /** Done when written, which says little about a network that has just vanished. */
  async send(stanza: XmlElement): Promise<void> {
    if (this.isOver) throw new ConnectionLost();
    await this.xmpp.send(toXml(stanza));
  }

  /** Done with the answer to an `iq`. */
  async request(iq: XmlElement): Promise<XmlElement> {
    if (this.isOver) throw new ConnectionLost();
    return (await this.xmpp.iqCaller.request(toXml(iq), ANSWER_LIMIT)) as XmlElement;
  }

  /** The server answers in order: with this answer it has everything sent before. */
  async ping(): Promise<void> {
    const ping = xml('iq', { type: 'get' }, xml('ping', { xmlns: 'urn:xmpp:ping' }));
    try {
      await this.xmpp.iqCaller.request(ping, ANSWER_LIMIT);
    } catch (error) {
      // A server that doesn't know the question has answered all the same.
      if ((error as Error).name === 'StanzaError') return;
      void this.end();
      throw error;
    }
  }

  private listenForLife() {
    clearTimeout(this.timer);
    if (this.isOver) return;
    const wait = this.lastHeard + SILENCE_LIMIT - Date.now();
    const check = async () => {
      if (Date.now() - this.lastHeard >= SILENCE_LIMIT) await this.ping();
      this.listenForLife();
    };
    this.timer = setTimeout(() => void check().catch(() => undefined), wait);
  }

  /** Nobody need wait for the server's farewell, which a lost network never brings. */
  async end(): Promise<void> {
    if (this.isOver) return;
    this.isOver = true;
    clearTimeout(this.timer);
    this.xmpp.iqCaller.handlers.forEach(({ reject }) => reject(new ConnectionLost()));
    this.events.onOver();
    await this.xmpp.stop().catch(() => undefined);
  }
}
