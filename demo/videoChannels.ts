/*
 * Runs the signalling for video channels over Socket.IO. A client enters with a key from
 * `state.videoTokens`, gets a place number, and from then on receives the member list at each
 * change and can send signals to others in the channel. Members live in the demo's state, while
 * `sockets` tells which connection holds each place. A lost connection keeps its place for a
 * while, so that the client can come back to it.
 */
import type { Server as HttpServer } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { Server, type Socket } from 'socket.io';
import type { ChannelMember, DemoState } from './state.ts';

type Muted = Pick<ChannelMember, 'isAudioMuted' | 'isVideoMuted'>;
type Entry = Muted & {
  channelId: string;
  token: string;
  uid: number;
  sends: boolean;
  /** The place that a lost connection had. */
  place?: number;
};
type Answer = (answer: { place: number } | { refusal: string }) => void;

export type VideoChannels = ReturnType<typeof openVideoChannels>;

const PATH = '/video/';
/** Milliseconds for which the place of a lost connection is kept. */
const PATIENCE = 5000;

/**
 * Leads browsers that show their cameras to each other together: it says who is in a channel, and
 * carries what two of them agree on. Pictures and sound never pass through here.
 */
export function openVideoChannels(http: HttpServer, getState: () => DemoState) {
  // A connection that falls silent is noticed only after up to about 15 seconds; the patience for
  // its place begins then.
  const io = new Server(http, {
    path: PATH,
    cors: { origin: '*' },
    pingInterval: 5000,
    pingTimeout: 10_000,
  });
  // The connection entered here owns the place. One that has been overtaken stays open but no
  // longer counts, which is what `isIn` checks.
  const sockets = new Map<number, Socket>();
  // For a channel without members this is a new list that is not stored: adding to it would change
  // nothing.
  const channelOf = (channelId: string) => getState().videoChannels[channelId] ?? [];
  // Counts before it is used, so places begin at 1 and 0 can stand for none.
  let last = 0;

  const tell = (channelId: string) => {
    const members = channelOf(channelId);
    for (const { id } of members) sockets.get(id)?.emit('members', members);
    // An emptied channel is taken out of the state, so a list fetched earlier may no longer be the
    // stored one.
    if (!members.length) delete getState().videoChannels[channelId];
  };

  const remove = (channelId: string, place: number) => {
    const members = channelOf(channelId);
    const index = members.findIndex(({ id }) => id === place);
    if (index >= 0) members.splice(index, 1);
    sockets.delete(place);
    tell(channelId);
  };

  /** Streams have one source each: the newest. */
  const replace = ({ channelId, uid, sends }: Entry, place?: number) => {
    // Only senders push each other out; listeners with the same uid stay side by side. The place
    // that is coming back is left alone.
    const former = channelOf(channelId).find(
      (one) => sends && one.sends && one.uid === uid && one.id !== place,
    );
    if (!former) return;
    // Must come before `remove`, which forgets the socket.
    sockets.get(former.id)?.emit('replaced');
    remove(channelId, former.id);
  };

  const enter = (socket: Socket, entry: Entry): number | undefined => {
    const { channelId, token, uid, sends, isAudioMuted, isVideoMuted } = entry;
    const isAllowed = getState().videoTokens.some(
      (one) => one.accessToken === token && one.channelId === channelId && one.uid === uid,
    );
    if (!isAllowed) return undefined;
    // The place alone is not enough: it is given back only to the same uid, and only while it is
    // still in the list.
    const kept = channelOf(channelId).find((one) => one.id === entry.place && one.uid === uid);
    replace(entry, kept?.id);
    // Fetched after `replace`, which may have emptied and deleted the channel. A list fetched
    // before it would be lost, and the new member with it.
    const members = (getState().videoChannels[channelId] ??= []);
    const member = kept ?? { id: ++last, uid, sends, isAudioMuted, isVideoMuted };
    Object.assign(member, { isAudioMuted, isVideoMuted });
    if (!kept) members.push(member);
    // On a return this takes the place away from the old connection, whose late end then removes
    // nobody.
    sockets.set(member.id, socket);
    return member.id;
  };

  io.on('connection', (socket) => {
    let channelId = '';
    let place = 0;
    const isIn = () => sockets.get(place) === socket;
    socket.on('enter', (entry: Entry, answer: Answer) => {
      const given = enter(socket, entry);
      if (!given) return answer({ refusal: 'The token is for another channel, or for nobody.' });
      ({ channelId } = entry);
      place = given;
      // Answers before the list goes out, so the client learns its own place first.
      answer({ place });
      tell(channelId);
    });
    socket.on('signal', (to: number, signal: unknown) => {
      // Signals reach only members of the sender's own channel, and carry the sender's place for
      // the reply.
      const isBeside = channelOf(channelId).some(({ id }) => id === to);
      if (isIn() && isBeside) sockets.get(to)?.emit('signal', place, signal);
    });
    socket.on('mute', ({ isAudioMuted, isVideoMuted }: Muted) => {
      const member = channelOf(channelId).find(({ id }) => isIn() && id === place);
      if (member) Object.assign(member, { isAudioMuted, isVideoMuted });
      tell(channelId);
    });
    socket.on('leave', () => isIn() && remove(channelId, place));
    socket.on('disconnect', async () => {
      // If a client returns after three seconds, its new socket holds the place, and two seconds
      // later `isIn` is false for the old one. The timer does not keep the process alive.
      await wait(PATIENCE, undefined, { ref: false });
      if (isIn()) remove(channelId, place);
    });
  });
  return {
    /** Whoever is in a channel loses the connection, and may come back. */
    cutConnections() {
      // Told to go, they would not come back.
      for (const socket of io.sockets.sockets.values()) socket.conn.close(true);
    },
    // Ends the socket connections only; `io.close()` would close the HTTP server as well, which
    // belongs to the caller.
    close: () => void io.engine.close(),
  };
}
