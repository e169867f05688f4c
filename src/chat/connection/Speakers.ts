import { readUserId } from '../../app/chatAddresses';
import type { Occupant } from './parseStanza';

/**
 * Who speaks in rooms. Members enter under the number of their account, but some servers let them take
 * any other one: then the room's own list tells who they are, as far as it tells.
 */
export class Speakers {
  /** By a room's address with the name in it. */
  private readonly accounts = new Map<string, string>();
  /** The number under which an occupant was met first. */
  private readonly numbers = new Map<string, string>();

  meet({ room, nick, jid, occupantId }: Occupant): void {
    if (jid) this.accounts.set(`${room}/${nick}`, jid);
    if (occupantId && !this.numbers.has(occupantId)) this.numbers.set(occupantId, nick);
  }

  /** A user id; nothing for somebody who is no member. */
  find(room: string, nick: string, occupantId = ''): string | undefined {
    const jid = this.accounts.get(`${room}/${nick}`);
    return jid ? readUserId(jid)?.toString() : (this.numbers.get(occupantId) ?? nick);
  }

  clear(): void {
    this.accounts.clear();
    this.numbers.clear();
  }
}
