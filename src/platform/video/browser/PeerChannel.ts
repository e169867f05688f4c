import type { Socket } from 'socket.io-client';

import type { Channel, ChannelOptions, Kind, Sender } from './browserChannel';
import { PeerLink, type Signal } from './PeerLink';

type Member = Sender & { id: number; sends: boolean };
type Answer = { place: number } | { refusal: string };

/** A channel without a service: browsers meet at `address`, and send straight to each other. */
export class PeerChannel implements Channel {
  private readonly address: string;
  private readonly options: ChannelOptions;
  private socket?: Socket;
  private place?: number;
  private readonly links = new Map<number, PeerLink>();
  private isOver = false;
  private refuse: (reason: Error) => void = () => undefined;

  constructor(address: string, options: ChannelOptions) {
    this.address = address;
    this.options = options;
  }

  /** A connection that is lost later comes back by itself. */
  async enter(): Promise<void> {
    const { io } = await import('socket.io-client');
    if (this.isOver) throw new Error('The channel was left.');
    const { origin, pathname } = new URL(this.address);
    const socket = io(origin, { path: pathname, forceNew: true, reconnectionDelayMax: 2000 });
    this.socket = socket;
    socket.on('members', (members: Member[]) => this.meet(members));
    socket.on('signal', (from: number, signal: Signal) => {
      this.links
        .get(from)
        ?.receive(signal)
        // The other side calls again.
        .catch(() => undefined);
    });
    socket.on('replaced', () => this.lose(true));
    await new Promise<void>((resolve, reject) => {
      this.refuse = reject;
      socket.on('connect', () => {
        const { token, channelId, uid, sends, muted } = this.options;
        const entry = { token, channelId, uid, sends, ...muted, place: this.place };
        socket.emit('enter', entry, (answer: Answer) => {
          if ('refusal' in answer) {
            this.refuse(new Error(answer.refusal));
            if (this.place !== undefined) this.lose();
            return;
          }
          this.take(answer.place);
          resolve();
        });
      });
    });
  }

  /** After a long loss we are somebody new, and so are the others to us. */
  private take(place: number): void {
    if (this.place !== undefined && this.place !== place) this.meet([]);
    this.place = place;
  }

  private lose(isElsewhere = false): void {
    if (this.isOver) return;
    this.leave();
    this.options.onLost(isElsewhere);
  }

  private meet(members: Member[]): void {
    const { sends, tracks, onStream, onSenders } = this.options;
    const others = members.filter(({ id }) => id !== this.place);
    const ids = new Set(others.map(({ id }) => id));
    for (const [id, link] of this.links) {
      if (ids.has(id)) continue;
      link.close();
      this.links.delete(id);
    }
    onSenders(others.filter((one) => one.sends));
    // Somebody who has heard of that may have left.
    if (this.isOver) return;
    for (const member of others) {
      const { id } = member;
      if (this.links.has(id) || !(sends || member.sends)) continue;
      const link = new PeerLink({
        // Whoever came later calls, so that two never call each other at once.
        isCaller: this.place! > id,
        tracks,
        send: (signal) => this.socket?.emit('signal', id, signal),
        onStream: (kind, stream) => member.sends && onStream(member.uid, kind, stream),
      });
      this.links.set(id, link);
    }
  }

  changeMuted(): void {
    this.socket?.emit('mute', this.options.muted);
  }

  changeTrack(kind: Kind): void {
    for (const link of this.links.values()) link.changeTrack(kind);
  }

  leave(): void {
    if (this.isOver) return;
    this.isOver = true;
    this.refuse(new Error('The channel was left.'));
    for (const link of this.links.values()) link.close();
    this.links.clear();
    // A lost connection must not remember it for later.
    if (this.socket?.connected) this.socket.emit('leave');
    this.socket?.disconnect();
  }
}
