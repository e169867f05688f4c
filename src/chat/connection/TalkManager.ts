import { CHAT_HOST, CHAT_URL } from '../../app/build/properties';
import { ErrorService } from '../../app/ErrorService';
import { hasInternetConnection } from '../../app/requests/callApi';
import type { UserData } from '../../auth/authState';
import type { XmlElement } from '../../platform/chat/xmlElement';
import type { XmppConnection } from '../../platform/chat/xmppConnection';
import { loadAtLast } from '../../platform/services/codeFiles';
import { readUserId } from '../../app/chatAddresses';
import { parseStanza, type IncomingChatMessage } from './parseStanza';
import { Rooms } from './Rooms';
import * as stanzas from './stanzas';

export type ChatHandlers = {
  /** After each login, also with nobody in the list. */
  handleRoster(roster: { buddiesJids: string[] }): void;
  handleMessage(data: IncomingChatMessage): void;
  handleGroupMessage(data: IncomingChatMessage): void;
  handlePresence(presence: { participantId: number; online: boolean }): void;
  /** Somebody asks to see the user's presence, and may. */
  handleSubscription?(jid: string): void;
  /** Everybody listed is blocked; an empty list isn't reported. */
  handleBlockList(jids: string[]): void;
  /** The server doesn't take this password. Rooms wait for the next login. */
  handleRefusal?(): void;
};

type OutgoingMessage = { to: string; message: string; isPrivateMessage: boolean };
type RoomList = { rooms: { jid: string }[]; userId: number | string };

/** The app's one chat connection. While there is none, its operations do nothing but a message fails. */
export class ChatClient {
  private xmpp?: XmppConnection;
  private handlers?: ChatHandlers;
  private isAvailable = true;
  private latestCall = {};
  private readonly rooms = new Rooms();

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
  }

  /** What the server forgets with each lost connection. */
  private async introduce(): Promise<void> {
    this.rooms.reset();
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

  /** Offline, the server keeps private messages and takes the user out of all rooms. */
  async updateMyStatus(online: boolean): Promise<void> {
    this.isAvailable = online;
    if (!online) this.rooms.reset();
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

  /**
   * Done when the server has the message. It waits some seconds for a connection that is just coming
   * back, and enters a room that the user is not in. After a failure the server may have the message
   * all the same: only the archive knows.
   */
  async sendMessage({ to, message, isPrivateMessage }: OutgoingMessage): Promise<void> {
    const xmpp = await this.getReadyConnection();
    const stanza = stanzas.message(isPrivateMessage ? 'chat' : 'groupchat', to, message);
    if (isPrivateMessage) return xmpp.deliver(stanza);
    const nick = String(readUserId(this.jid));
    if (!this.rooms.isIn(to)) {
      this.rooms.add(to, nick);
      await this.rooms.answerOf(to, 'presence', () => xmpp.send(stanzas.join(to, nick)));
    }
    await this.rooms.answerOf(to, 'message', () => xmpp.send(stanza));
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
      case 'groupMessage': {
        const { conversation, message } = incoming.data;
        this.rooms.hear(conversation.jid, message.nick, 'message');
        return handlers.handleGroupMessage(incoming.data);
      }
      case 'subscription':
        this.acceptSubscription(incoming.from);
        return handlers.handleSubscription?.(incoming.from);
      case 'roomPresence':
        return this.rooms.hear(incoming.room, incoming.nick, 'presence', incoming.isThere);
      case 'roomRefusal':
        return this.rooms.refuse(incoming.room);
      case 'presence':
        return handlers.handlePresence(incoming);
    }
  }
}

export const TalkManager = new ChatClient();
