import type { Socket } from 'socket.io-client';

import { PeerLink, type Kind, type Signal, type Tracks } from './PeerLink';

export type Muted = { isAudioMuted: boolean; isVideoMuted: boolean };
export type Member = Muted & { id: number; uid: number; sends: boolean };

type Options = {
  /** Where browsers meet. */
  address: string;
  token: string;
  channelId: string;
  uid: number;
  /** Without it we only watch. */
  sends: boolean;
  muted: Muted;
  /** What we send, now and after each change. */
  tracks: Tracks;
  /** Everybody who sends, again after each change. */
  onMembers(members: Member[]): void;
  onStreams(member: Member, streams: Record<Kind, MediaStream>): void;
  /** The channel is closed to us for good. */
  onLost(): void;
};

type Answer = { place: number } | { refusal: string };

/** Milliseconds for the way into the channel. */
const PATIENCE = 15_000;

/** Our place in one channel, from entering to leaving. */
export class ChannelConnection {
  private readonly options: Options;
  private socket?: Socket;
  private place?: number;
  private readonly links = new Map<number, PeerLink>();
  private isOver = false;
  private refuse: (reason: Error) => void = () => undefined;

  constructor(options: Options) {
    this.options = options;
  }

  /** Ends when we are in the channel. A connection that is lost later comes back by itself. */
  async enter(): Promise<void> {
    const { io } = await import('socket.io-client');
    if (this.isOver) throw new Error('The channel was left.');
    const { origin, pathname } = new URL(this.options.address);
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
    socket.on('replaced', () => this.lose());
    await new Promise<void>((resolve, reject) => {
      const timer = setTimeout(() => reject(new Error('Nobody answers.')), PATIENCE);
      this.refuse = (reason) => {
        clearTimeout(timer);
        reject(reason);
      };
      socket.on('connect', () => {
        const { token, channelId, uid, sends, muted } = this.options;
        const entry = { token, channelId, uid, sends, ...muted, place: this.place };
        socket.emit('enter', entry, (answer: Answer) => {
          if ('refusal' in answer) {
            this.refuse(new Error(answer.refusal));
            if (this.place !== undefined) this.lose();
            return;
          }
          clearTimeout(timer);
          this.take(answer.place);
          resolve();
        });
      });
    }).catch((error: unknown) => {
      this.leave();
      throw error;
    });
  }

  /** After a long loss we are somebody new, and so are the others to us. */
  private take(place: number): void {
    if (this.place !== undefined && this.place !== place) this.meet([]);
    this.place = place;
  }

  private lose(): void {
    if (this.isOver) return;
    this.leave();
    this.options.onLost();
  }

  private meet(members: Member[]): void {
    const { sends, tracks, onStreams, onMembers } = this.options;
    const others = members.filter(({ id }) => id !== this.place);
    const ids = new Set(others.map(({ id }) => id));
    for (const [id, link] of this.links) {
      if (ids.has(id)) continue;
      link.close();
      this.links.delete(id);
    }
    onMembers(others.filter((one) => one.sends));
    for (const member of others) {
      const { id } = member;
      if (this.links.has(id) || !(sends || member.sends)) continue;
      const link = new PeerLink({
        // Whoever came later calls, so that two never call each other at once.
        isCaller: this.place! > id,
        tracks,
        send: (signal) => this.socket?.emit('signal', id, signal),
        onStreams: (streams) => member.sends && onStreams(member, streams),
      });
      this.links.set(id, link);
    }
  }

  tellMuted(): void {
    this.socket?.emit('mute', this.options.muted);
  }

  replaceTrack(kind: Kind, track: MediaStreamTrack | null): void {
    for (const link of this.links.values()) link.replaceTrack(kind, track);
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
