import { findUser } from '../society/attendees.ts';
import type { DemoState } from '../state.ts';
import { HOST, userJid } from './addresses.ts';
import { isCutOff, type ChatState } from './chatState.ts';
import { xml, type Xml } from './xml.ts';

/** One device of a user. */
export type Session = {
  userId: number;
  resource: string;
  isAvailable: boolean;
  /** It has asked for the list of the blocked, and hears of changes. */
  knowsBlocked?: boolean;
  /** Ids of the rooms that it is in. */
  rooms: Set<number>;
  send(stanza: Xml): void;
};

export const jidOf = ({ userId, resource }: Session) => `${userJid(userId)}/${resource}`;

/** Who is connected, and how a stanza reaches them. */
export class ChatServer {
  readonly sessions = new Set<Session>();
  private readonly getState: () => DemoState;

  constructor(getState: () => DemoState) {
    this.getState = getState;
  }

  get chat(): ChatState {
    return this.getState().chat;
  }

  isUser(userId: number): boolean {
    return findUser(this.getState(), userId) !== undefined;
  }

  /** Whether somebody can sign in as this user. */
  isPlayed(userId: number): boolean {
    return this.getState().accounts.some(({ id }) => id === userId);
  }

  sessionsOf(userId: number): Session[] {
    return [...this.sessions].filter((session) => session.userId === userId);
  }

  availableOf(userId: number): Session[] {
    return this.sessionsOf(userId).filter(({ isAvailable }) => isAvailable);
  }

  inRoom(roomId: number): Session[] {
    return [...this.sessions].filter(({ rooms }) => rooms.has(roomId));
  }

  /** Brings one user's stanza to every available device of another. */
  carry(from: Session | number, userId: number, stanza: Xml): void {
    const sender = typeof from === 'number' ? from : from.userId;
    if (isCutOff(this.chat, sender, userId)) return;
    const address = typeof from === 'number' ? userJid(from) : jidOf(from);
    for (const session of this.availableOf(userId)) {
      const attrs = { ...stanza.attrs, from: address, to: userJid(userId) };
      session.send({ ...stanza, attrs });
    }
  }

  /** Says no to a stanza, in the name of whom it was for. */
  refuse(session: Session, { name, attrs }: Xml, condition: string, type = 'cancel'): void {
    const reason = xml(condition, { xmlns: 'urn:ietf:params:xml:ns:xmpp-stanzas' });
    session.send(
      xml(
        name,
        { type: 'error', id: attrs.id, from: attrs.to ?? HOST, to: jidOf(session) },
        xml('error', { type }, reason),
      ),
    );
  }
}
