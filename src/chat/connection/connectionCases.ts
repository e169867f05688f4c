/*
 * Holds the cases that a connection to a chat server must pass, played by two members who write to
 * each other and to one room. A Phone signs in, registers its member and records what the client's
 * callbacks report; the tests compare these records. Sign-in is shared by the whole process, so
 * phones connect one after the other, and talkApi answers for the last one. Deliveries are awaited
 * by polling with until, except where the promise of a write must already vouch for them.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { getArchivedSender, talkApi } from '../talkApi';
import { getRoomJid, getUserJid } from './addresses';
import type { IncomingChatMessage } from './parseStanza';
import { ChatClient } from './TalkManager';

export const INES = 4711;
export const TOMAS = 4712;
const ROOM = getRoomJid(900001);

/** A member's phone, and what its chat connection has told. */
export class Phone {
  readonly client = new ChatClient();
  readonly messages: IncomingChatMessage[] = [];
  readonly roomMessages: IncomingChatMessage[] = [];
  readonly online: Record<number, boolean> = {};
  /**
   * One entry for each roster told, whether it came with a login or was asked for: the length
   * shows how often a phone has logged in.
   */
  readonly rosters: string[][] = [];
  blocked: string[] = [];

  constructor(readonly userId: number) {}

  /**
   * Registers anew on each call and logs in with the password just received. `changes` is spread
   * last, so { jpassword: 'wrong' } wins over it.
   */
  connect = async (changes: { jpassword?: string } = {}): Promise<void> => {
    await signIn(this.userId);
    const { jid, password: jpassword } = await talkApi.registerChatUser();
    await this.client.connect({
      userData: { chat: { jid, jpassword, ...changes } },
      handleMessage: (data) => void this.messages.push(data),
      handleGroupMessage: (data) => void this.roomMessages.push(data),
      handlePresence: ({ participantId, online }) => void (this.online[participantId] = online),
      handleRoster: ({ buddiesJids }) => void this.rosters.push(buddiesJids),
      handleBlockList: (jids) => void (this.blocked = jids),
    });
  };

  write = (message: string, to: string) =>
    this.client.sendMessage({ to, message, isPrivateMessage: to !== ROOM });

  texts = () => this.messages.map(({ message }) => message.txt);
  roomTexts = () => this.roomMessages.map(({ message }) => message.txt);
}

export const until = (test: () => boolean) =>
  waitFor(() => expect(test()).toBe(true), { timeout: 30_000, interval: 20 });

/** What must hold with every chat server. */
export function testConnection(): void {
  runDemoServer();
  let ines: Phone;
  let tomas: Phone;

  beforeEach(() => {
    createTestStore();
    [ines, tomas] = [new Phone(INES), new Phone(TOMAS)];
  });
  // Some tests never connect Tomas or have disconnected him already, so disconnect has to bear
  // both.
  afterEach(() => Promise.all([ines, tomas].map(({ client }) => client.disconnect())));

  // A roster proves that the login went through. On a second connect the old entry satisfies this
  // already, so then only connect itself is awaited.
  const connect = async (...phones: Phone[]) => {
    for (const phone of phones) await phone.connect();
    await until(() => phones.every(({ rosters }) => rosters.length > 0));
  };

  test('a message arrives as it was typed, and is in the archive by then', async () => {
    await connect(ines, tomas);
    const text = '<b>"Salt" & \'sand\'</b> 🐚\n{"type":"x"}';
    await ines.write(text, getUserJid(TOMAS));
    await until(() => tomas.messages.length > 0);
    const [{ conversation, message }] = tomas.messages;
    expect(conversation).toEqual({ id: INES, jid: getUserJid(INES) });
    expect(message).toMatchObject({ txt: text, nick: String(INES), participant: INES });
    // No polling here: the archive must have the message once it was delivered. Equal time stamps
    // show that the live one was the server's and not guessed.
    const [kept] = await talkApi.getPrivateChatMessages({
      userId: TOMAS,
      from: getUserJid(INES),
      limit: 1,
    });
    expect(kept.txt).toBe(text);
    expect(String(kept.timestamp)).toBe(message.timestamp);
    expect(getArchivedSender(kept)).toBe(String(INES));
  });

  test('what comes while nobody is there waits, and comes once', async () => {
    await connect(ines);
    await ines.write('one', getUserJid(TOMAS));
    await ines.write('two', getUserJid(TOMAS));
    await connect(tomas);
    await until(() => tomas.messages.length > 1);
    // A server that delivered twice would repeat 'one' and 'two' after the next login, ahead of
    // 'three'.
    await tomas.client.disconnect();
    await connect(tomas);
    await ines.write('three', getUserJid(TOMAS));
    await until(() => tomas.texts().includes('three'));
    expect(tomas.texts()).toEqual(['one', 'two', 'three']);
  });

  test('each sees when the other comes and goes', async () => {
    await connect(ines, tomas);
    for (const [one, other] of [
      [ines, TOMAS],
      [tomas, INES],
    ] as const) {
      await one.client.addToRoster(getUserJid(other));
      one.client.subscribe(getUserJid(other));
    }
    await until(() => ines.online[TOMAS] && tomas.online[INES]);
    await tomas.client.updateMyStatus(false);
    await until(() => !ines.online[TOMAS]);
    await tomas.client.updateMyStatus(true);
    await until(() => ines.online[TOMAS]);
    await tomas.client.disconnect();
    await until(() => !ines.online[TOMAS]);
    // The roster at login was empty; only the one asked for now names Tomas, whom the loop has
    // added.
    await ines.client.getRoster();
    await until(() => ines.rosters.length > 1);
    expect(ines.rosters).toEqual([[], [getUserJid(TOMAS)]]);
  });

  test('nothing comes from a blocked member', async () => {
    await connect(ines, tomas);
    // This need not be awaited, as stanzas of one connection are handled in order: the list asked
    // for next already includes the block.
    tomas.client.blockUser(getUserJid(INES));
    tomas.client.getBlockList();
    await until(() => tomas.blocked.length > 0);
    expect(tomas.blocked).toEqual([getUserJid(INES)]);
    await ines.write('blocked', getUserJid(TOMAS));
    tomas.client.unblockUser(getUserJid(INES));
    // Sent after the unblocking on the same connection, so once Ines has it the server lets her
    // through again.
    await tomas.write('You may write again', getUserJid(INES));
    await until(() => ines.messages.length > 0);
    await ines.write('free', getUserJid(TOMAS));
    await until(() => tomas.texts().includes('free'));
    expect(tomas.texts()).toEqual(['free']);
  });

  test('a room sends everything to everybody in it, and nothing to others', async () => {
    await connect(ines, tomas);
    const room = { rooms: [{ jid: ROOM }], userId: TOMAS };
    // A first message enters the room by itself.
    await ines.write('Anybody here?', ROOM);
    await tomas.client.joinRooms(room);
    await tomas.write('Yes', ROOM);
    await tomas.client.leaveRooms(room);
    await ines.write('Bye', ROOM);
    // Read without polling: a write to a room may only resolve when the room has sent the message
    // back to its writer.
    expect(ines.roomTexts()).toEqual(['Anybody here?', 'Yes', 'Bye']);
    // 'Anybody here?' was written before he joined and 'Bye' after he left.
    expect(tomas.roomTexts()).toEqual(['Yes']);
    expect(tomas.roomMessages[0]).toMatchObject({
      conversation: { id: 900001, jid: ROOM },
      message: { nick: String(TOMAS), participant: TOMAS },
    });
    const kept = await talkApi.getGroupChatMessages({ room: ROOM, limit: 2 });
    expect(kept.map(({ txt, nick }) => [txt, nick])).toEqual([
      ['Bye', String(INES)],
      ['Yes', String(TOMAS)],
    ]);
  });

  test('after a lost connection all goes on, and nothing is lost or comes twice', async () => {
    // The last one is the app's user, whom the archive answers.
    await connect(tomas, ines);
    await ines.write('one', ROOM);
    await tomas.write('two', ROOM);
    await demo.chat.setDown(true);
    // Kept as promises: awaiting them here would hold up the line that brings the server back.
    const sent = [ines.write('three', getUserJid(TOMAS)), ines.write('four', ROOM)];
    await demo.chat.setDown(false);
    await Promise.all(sent);
    await until(() => tomas.messages.length > 0 && tomas.rosters.length > 1);
    await tomas.write('five', ROOM);
    await until(() => ines.roomTexts().includes('five'));
    expect(tomas.texts()).toEqual(['three']);
    expect(ines.roomTexts()).toEqual(['one', 'two', 'four', 'five']);
    // Two each: the first login and a single one after the loss.
    expect([ines.rosters.length, tomas.rosters.length]).toEqual([2, 2]);
  });

  test('a message into a network that has vanished arrives when it is back', async () => {
    await connect(tomas, ines);
    await demo.chat.goSilent(INES);
    // The check below does not poll, so this may resolve only after the message has really reached
    // Tomas.
    await ines.write('found', getUserJid(TOMAS));
    expect(tomas.texts()).toEqual(['found']);
  });

  test('a refused login ends the attempts, and a right one follows', async () => {
    await ines.connect({ jpassword: 'wrong' });
    await until(() => ines.client.jid === undefined);
    // After a refusal a write must fail instead of waiting for a login that nobody attempts.
    await expect(ines.write('Hello?', ROOM)).rejects.toThrow();
    await connect(ines);
    await ines.write('Hello!', ROOM);
  });
}
