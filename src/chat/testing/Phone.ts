import { waitFor } from '@testing-library/react-native';

import { PARENT_ID } from '../../app/build/properties';
import { getRoomJid, getUserJid } from '../../app/chatAddresses';
import { demo } from '../../app/testing/demoServer';
import type { XmlElement } from '../../platform/chat/xmlElement';
import type { IncomingChatMessage } from '../connection/parseStanza';
import { ChatClient } from '../connection/TalkManager';

export const INES = 4711;
export const TOMAS = 4712;
export const NOOR = 4713;
export const ROOM = getRoomJid(900001);

export const until = (test: () => boolean) =>
  waitFor(() => expect(test()).toBe(true), { timeout: 30_000, interval: 20 });

async function register(userId: number): Promise<{ jid: string; jpassword: string }> {
  const tokens = Object.entries((await demo.state()).tokens as Record<string, number>);
  const [token] = tokens.find(([, id]) => id === userId)!;
  const headers = { 'x-api-version': '2', 'x-society-id': PARENT_ID, 'x-access-token': token };
  const answer = await fetch(`${demo.url}/api/services/chat/register`, { method: 'POST', headers });
  const { jid, password } = await answer.json();
  return { jid, jpassword: password };
}

const phones: Phone[] = [];
// Also those of a test that has failed: they would hear the next one's messages, and outlive the last.
afterEach(() => Promise.all(phones.splice(0).map(({ client }) => client.disconnect())));

/** A member's phone, and what its chat connection has told. It is connected until its test ends. */
export class Phone {
  readonly client = new ChatClient();
  readonly messages: IncomingChatMessage[] = [];
  readonly roomMessages: IncomingChatMessage[] = [];
  readonly online: Record<number, boolean> = {};
  readonly rosters: string[][] = [];
  blocked: string[] = [];
  /** How often another device of the member has told that it was read there. */
  readElsewhere = 0;

  constructor(readonly userId: number) {
    phones.push(this);
  }

  connect = async (changes: { jpassword?: string } = {}): Promise<void> => {
    const logins = this.rosters.length;
    await this.client.connect({
      userData: { chat: { ...(await register(this.userId)), ...changes } },
      handleMessage: (data) => void this.messages.push(data),
      handleGroupMessage: (data) => void this.roomMessages.push(data),
      handlePresence: ({ participantId, online }) => void (this.online[participantId] = online),
      handleRoster: ({ buddiesJids }) => void this.rosters.push(buddiesJids),
      handleSeen: () => void (this.readElsewhere += 1),
      handleBlockList: (jids) => void (this.blocked = jids),
    });
    if (!changes.jpassword) await until(() => this.rosters.length > logins);
  };

  /** Once the server has answered it has done all that it was told before. */
  waitForServer = async (): Promise<void> => {
    const { length } = this.rosters;
    await this.client.getRoster();
    await until(() => this.rosters.length > length);
  };

  enterRoom = async (jid: string): Promise<void> => {
    await this.client.joinRooms({ rooms: [{ jid }], userId: this.userId });
    await this.waitForServer();
  };

  /** To a user, or into the room. */
  write = (message: string, to: number | typeof ROOM, id = `${Math.random()}`) =>
    this.client.sendMessage({
      id,
      to: typeof to === 'number' ? getUserJid(to) : to,
      message,
      isPrivateMessage: to !== ROOM,
    });

  /** What no app of ours writes. */
  send = (stanza: XmlElement) => this.client['xmpp']!.send(stanza);

  texts = () => this.messages.map(({ message }) => message.txt);
  roomTexts = () => this.roomMessages.map(({ message }) => message.txt);
}
