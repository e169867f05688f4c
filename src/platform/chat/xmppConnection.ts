import type { XmlElement } from './xmlElement';
import type { XmppAccount } from './xmppClient';
import { spreadOut } from '../services/spreadOut';
import { XmppSession, type SessionEvents } from './XmppSession';

type Events = Omit<SessionEvents, 'onOver'> & {
  /** The server doesn't take the login, and there are no further attempts. */
  onRefused(): void;
};

const FIRST_PAUSE = 4000;
const LONGEST_PAUSE = 60_000;
const PATIENCE = 10_000;

const isRefusal = (error: Error & { condition?: string }) =>
  error.name === 'SASLError' && error.condition !== 'temporary-auth-failure';

/**
 * Reconnects with exponential backoff: some seconds after each loss, later while that fails, and at once
 * when somebody wants to send.
 */
export class XmppConnection {
  private session!: XmppSession;
  isOnline = false;
  private isClosed = false;
  private pause = FIRST_PAUSE;
  private nextLogin?: ReturnType<typeof setTimeout>;
  private waiting = new Set<() => void>();

  constructor(
    private readonly account: XmppAccount,
    private readonly events: Events,
  ) {
    this.logIn();
  }

  private logIn = () => {
    clearTimeout(this.nextLogin);
    this.nextLogin = undefined;
    this.session = new XmppSession(this.account, {
      onStanza: this.events.onStanza,
      onOnline: () => {
        this.isOnline = true;
        this.pause = FIRST_PAUSE;
        this.events.onOnline();
        this.waiting.forEach((tell) => tell());
      },
      onError: (error) => {
        const isRefused = isRefusal(error);
        // The attempts that follow fail for the same reason.
        if (isRefused || this.pause === FIRST_PAUSE) this.events.onError(error);
        if (!isRefused) return;
        void this.close();
        this.events.onRefused();
      },
      onOver: () => {
        this.isOnline = false;
        if (this.isClosed) return;
        this.nextLogin = setTimeout(this.logIn, spreadOut(this.pause));
        this.pause = Math.min(this.pause * 2, LONGEST_PAUSE);
      },
    });
  };

  /** Waits a little for a connection that is just coming back. */
  async whenOnline(): Promise<void> {
    if (this.isOnline) return;
    this.pause = FIRST_PAUSE;
    this.check();
    await new Promise<void>((resolve, reject) => {
      const done = () => {
        clearTimeout(timer);
        this.waiting.delete(done);
        if (this.isOnline) resolve();
        else reject(new Error('There is no chat connection.'));
      };
      const timer = setTimeout(done, PATIENCE);
      this.waiting.add(done);
    });
  }

  /** Done when written. While there is no login nothing goes out. */
  async send(stanza: XmlElement): Promise<void> {
    if (this.isOnline) await this.session.send(stanza);
  }

  /** Done when the server has it. */
  async deliver(stanza: XmlElement): Promise<void> {
    const { session } = this;
    await session.send(stanza);
    await session.ping();
  }

  async request(iq: XmlElement): Promise<XmlElement> {
    if (!this.isOnline) throw new Error('There is no chat connection.');
    return this.session.request(iq);
  }

  /** After a pause or a change of network: finds out whether the server still answers. */
  check(): void {
    if (this.isOnline) this.session.ping().catch(() => undefined);
    else if (this.nextLogin && !this.isClosed) this.logIn();
  }

  async close(): Promise<void> {
    this.isClosed = true;
    clearTimeout(this.nextLogin);
    await this.session.end();
    this.waiting.forEach((tell) => tell());
  }
}
