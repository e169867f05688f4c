import { CHAT_HOST, CHAT_URL } from '../../app/build/properties';
import { readUserId } from '../../app/chatAddresses';
import { ErrorService } from '../../app/ErrorService';
import { hasInternetConnection } from '../../app/requests/callApi';
import type { UserData } from '../../auth/authState';
import { childOf, childrenOf, type XmlElement } from '../../platform/chat/xmlElement';
import type { XmppConnection } from '../../platform/chat/xmppConnection';
import { loadAtLast } from '../../platform/services/codeFiles';
import { parseStanza, type IncomingChatMessage } from './parseStanza';
import { Presences } from './Presences';
import { Rooms } from './Rooms';
import { Speakers } from './Speakers';
import * as stanzas from './stanzas';

export type ChatHandlers = {
  /** After each login, also with nobody in the list. */
  handleRoster(roster: { buddiesJids: string[] }): void;
  handleMessage(data: IncomingChatMessage): void;
  handleGroupMessage(data: IncomingChatMessage): void;
  handlePresence(presence: { participantId: number; online: boolean }): void;
  /** Somebody asks to see the user's presence, and may. */
  handleSubscription?(jid: string): void;
  /** Everybody whom the user has blocked, after each login and change. */
  handleBlockList(jids: string[]): void;
  /** The user has read on another device. */
  handleSeen?(): void;
  /** The server doesn't take this password. Rooms wait for the next login. */
  handleRefusal?(): void;
};

type OutgoingMessage = { to: string; message: string; id: string; isPrivateMessage: boolean };
type RoomList = { rooms: { jid: string }[]; userId: number | string };

/** The other one has blocked the user, or cannot get messages. */
export class Refused extends Error {}

/** Some servers refuse a message a moment after they have answered all that followed it. */
const REFUSAL_TIME = 500;

/** The app's one chat connection. While there is none, its operations do nothing but a message fails. */
export class ChatClient {
  private xmpp?: XmppConnection;
  private handlers?: ChatHandlers;
  private isAvailable = true;
  private latestCall = {};
  private readonly rooms = new Rooms();
  private readonly speakers = new Speakers();
  private readonly presences = new Presences();
  /** By the address and id of a private message. */
  private readonly refusals = new Map<string, () => void>();

  /** The address under which the app is connected, or keeps trying to be. */
  jid?: string;

  /** Done when the login has begun. Offline, or without a chat account, nothing begins. */
  async connect({
    userData: { chat },
    ...handlers
  }: ChatHandlers & { userData: Pick<UserData, 'chat'> }): Promise<void> {
    const call = (this.latestCall = {});
    if (!chat?.jid || !chat.jpassword || !(await hasInternetConnection())) return;
    const { XmppConnection } = await loadAtLast(() => import('../../platform/chat/xmppConnection'));
    // The user may have signed out meanwhile.
    if (call !== this.latestCall) return;
    void this.xmpp?.close();
    this.handlers = handlers;
    this.jid = chat.jid;
    const account = {
      service: CHAT_URL,
      domain: CHAT_HOST,
      username: chat.jid.split('@', 1)[0],
      password: chat.jpassword,
    };
    const xmpp = new XmppConnection(account, {
      onOnline: () => void this.introduce().catch(() => undefined),
      onStanza: (stanza) => this.xmpp === xmpp && this.receive(stanza),
      onError: (error) => ErrorService.handleApiError({ error, context: 'XMPP on error' }),
      onRefused: () => {
        if (this.xmpp !== xmpp) return;
        this.xmpp = undefined;
        this.jid = undefined;
        handlers.handleRefusal?.();
      },
    });
    this.xmpp = xmpp;
  }

  async disconnect(): Promise<void> {
    this.latestCall = {};
    const { xmpp } = this;
    this.forget();
    await xmpp?.send(stanzas.presence({ type: 'unavailable' })).catch(() => undefined);
    await xmpp?.close();
  }

  private forget() {
    this.xmpp = undefined;
    this.jid = undefined;
    this.isAvailable = true;
    this.rooms.clear();
    this.speakers.clear();
    this.presences.clear();
  }

  private losePresences() {
    for (const participantId of this.presences.clear())
      this.handlers?.handlePresence({ participantId, online: false });
  }

  /** What the server forgets with each lost connection. */
  private async introduce(): Promise<void> {
    this.rooms.reset();
    this.losePresences();
    await this.getRoster();
    if (!this.isAvailable) return;
    await this.updateMyStatus(true);
    for (const { jid, nick } of this.rooms.all()) await this.xmpp?.send(stanzas.join(jid, nick));
  }

  /** Finds out whether the server still answers, and logs in anew when it does not. */
  checkConnection(): void {
    this.xmpp?.check();
  }

  async getRoster(): Promise<void> {
    await this.xmpp?.send(stanzas.rosterRequest());
  }

  /** Offline, the server keeps private messages, takes the user out of all rooms and tells of nobody. */
  async updateMyStatus(online: boolean): Promise<void> {
    this.isAvailable = online;
    if (!online) {
      this.rooms.reset();
      this.losePresences();
    }
    await this.xmpp?.send(stanzas.presence(online ? {} : { type: 'unavailable' }));
  }

  /** They are entered again after each login, until `leaveRooms`. */
  async joinRooms({ rooms, userId }: RoomList): Promise<void> {
    for (const { jid } of rooms) {
      this.rooms.add(jid, String(userId));
      await this.xmpp?.send(stanzas.join(jid, userId));
    }
  }

  async leaveRooms({ rooms, userId }: RoomList): Promise<void> {
    for (const { jid } of rooms) {
      this.rooms.remove(jid);
      await this.xmpp?.send(stanzas.leave(jid, userId));
    }
  }

  async addToRoster(jid: string): Promise<void> {
    await this.xmpp?.send(stanzas.rosterAddition(jid));
  }

  subscribe(to: string): void {
    this.tell(stanzas.presence({ to, type: 'subscribe' }));
  }

  acceptSubscription(to: string): void {
    this.tell(stanzas.presence({ to, type: 'subscribed' }));
  }

  /** Done when the server has it, as the next one: nobody may believe to be safe who is not. */
  async blockUser(jid: string): Promise<void> {
    const xmpp = await this.getReadyConnection();
    await xmpp.send(stanzas.presence({ to: jid, type: 'unavailable' }));
    await xmpp.deliver(stanzas.block(jid));
  }

  async unblockUser(jid: string): Promise<void> {
    const xmpp = await this.getReadyConnection();
    await xmpp.deliver(stanzas.unblock(jid));
    await xmpp.send(stanzas.presence({ to: jid }));
  }

  /** The answer has come through `handleBlockList` when this is done, and all that was sent before. */
  async getBlockList(): Promise<void> {
    await this.xmpp?.deliver(stanzas.blockListRequest());
  }

  /** Up to where the user has read on any device: time stamps by `conversationKey`. */
  async readSeen(): Promise<Record<string, string>> {
    const answer = await this.xmpp?.request(stanzas.seenRequest());
    const seen = childOf(answer && childOf(answer, 'query'), 'seen');
    return Object.fromEntries(
      childrenOf(seen, 'conversation').flatMap(({ attrs: { id = '', until = '' } }) =>
        /^(private\/)?\d+$/.test(id) && /^\d{16}$/.test(until) ? [[id, until]] : [],
      ),
    );
  }

  async writeSeen(stamps: [key: string, until: string][]): Promise<void> {
    await this.xmpp?.request(stanzas.seenChange(stamps));
    if (this.jid) await this.xmpp?.send(stanzas.seenNotice(this.jid));
  }

  /** Waits some seconds for a connection that is just coming back, and fails without one. */
  async whenReady(): Promise<void> {
    await this.getReadyConnection();
  }

  /**
   * Done when the server has the message. It enters a room that the user is not in. After a failure,
   * unless it was `Refused`, the server may have the message all the same: only the archive knows.
   */
  async sendMessage({ to, message: text, id, isPrivateMessage }: OutgoingMessage): Promise<void> {
    const xmpp = await this.getReadyConnection();
    const stanza = stanzas.message({ to, text, id, isPrivate: isPrivateMessage });
    if (isPrivateMessage) return this.unlessRefused(`${to} ${id}`, xmpp.deliver(stanza));
    const nick = String(readUserId(this.jid));
    if (!this.rooms.isIn(to)) {
      this.rooms.add(to, nick);
      const joined = { room: to, answer: 'presence' } as const;
      await this.rooms.answerOf(joined, () => xmpp.send(stanzas.join(to, nick)));
    }
    await this.rooms.answerOf({ room: to, answer: 'message', id }, () => xmpp.send(stanza));
  }

  private async unlessRefused(key: string, delivered: Promise<void>): Promise<void> {
    const refused = new Promise<never>((_, reject) =>
      this.refusals.set(key, () => reject(new Refused())),
    );
    const accepted = delivered.then(
      () => new Promise<void>((resolve) => setTimeout(resolve, REFUSAL_TIME)),
    );
    try {
      await Promise.race([refused, accepted]);
    } finally {
      this.refusals.delete(key);
    }
  }

  private async getReadyConnection(): Promise<XmppConnection> {
    const { xmpp } = this;
    if (!xmpp || (!xmpp.isOnline && !(await hasInternetConnection())))
      throw new Error('There is no chat connection.');
    await xmpp.whenOnline();
    return xmpp;
  }

  private tell(...told: XmlElement[]) {
    told.forEach((stanza) => void this.xmpp?.send(stanza).catch(() => undefined));
  }

  private receive(stanza: XmlElement) {
    try {
      this.handle(stanza);
    } catch (error) {
      ErrorService.sendCrashReport({ error, context: 'XMPP on stanza' });
    }
  }
  private handle(stanza: XmlElement) {
    const incoming = parseStanza(stanza, this.jid ?? '');
    const { handlers } = this;
    if (!incoming || !handlers) return;
    switch (incoming.kind) {
      case 'roster':
        return handlers.handleRoster({ buddiesJids: incoming.jids });
      case 'blockList':
        return handlers.handleBlockList(incoming.jids);
      case 'message':
        return handlers.handleMessage(incoming.data);
      case 'groupMessage':
        return this.hearRoom(incoming.data, incoming.occupantId);
      case 'subscription':
        this.acceptSubscription(incoming.from);
        return handlers.handleSubscription?.(incoming.from);
      case 'roomPresence':
        this.speakers.meet(incoming);
        return this.rooms.hear({ ...incoming, answer: 'presence' });
      case 'refusal':
        this.refusals.get(`${incoming.from} ${incoming.id}`)?.();
        return this.rooms.refuse(incoming.from, incoming.id);
      case 'seen':
        return handlers.handleSeen?.();
      case 'blocked':
        return void this.getBlockList().catch(() => undefined);
      case 'presence':
        return handlers.handlePresence({
          participantId: incoming.participantId,
          online: this.presences.hear(incoming),
        });
    }
  }

  private hearRoom({ conversation, message }: IncomingChatMessage, occupantId?: string) {
    const room = conversation.jid;
    this.rooms.hear({ room, nick: message.nick, answer: 'message', id: message.stanzaId });
    const nick = this.speakers.find(room, message.nick, occupantId);
    if (!nick) return;
    const said = { ...message, nick, participant: Number(nick) };
    this.handlers?.handleGroupMessage({ conversation, message: said });
  }
}

export const TalkManager = new ChatClient();
