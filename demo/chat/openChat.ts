import type { Server as HttpServer } from 'node:http';
import type { WebSocket } from 'ws';
import type { DemoState } from '../state.ts';
import { ChatServer, type Session } from './ChatServer.ts';
import { logIn } from './logIn.ts';
import { hearMessage } from './messages.ts';
import { becomeUnavailable, hearPresence } from './presence.ts';
import { hearRequest } from './requests.ts';
import { acceptSockets } from './sockets.ts';
import { openWire, StreamError, type Wire } from './wire.ts';
import { toText } from './xml.ts';

const hear: Record<string, typeof hearMessage | undefined> = {
  iq: hearRequest,
  message: hearMessage,
  presence: hearPresence,
};

export type DemoChat = {
  /** Every stanza that the app has sent, oldest first. */
  received: { userId: number; stanza: string }[];
  /** All connections break; until it is up again there are no new ones. */
  setDown(isDown: boolean): void;
  /**
   * A user's connections stay open, but nothing passes any more: as when a phone leaves the hall. With
   * `hears` what the user sends still arrives, and only the answers are lost.
   */
  goSilent(userId: number, hears?: boolean): void;
  /** Sends this to every device of a user, also what no honest server would. */
  send(userId: number, stanza: string): void;
  close(): void;
};

/** The society's XMPP server, over WebSocket. */
export function openChat(http: HttpServer, getState: () => DemoState): DemoChat {
  const server = new ChatServer(getState);
  const wires = new Map<Session, Wire>();
  const received: DemoChat['received'] = [];

  async function serve(wire: Wire) {
    const { userId, resource } = await logIn(wire);
    const session: Session = {
      ...{ userId, resource, isAvailable: false, rooms: new Set<number>() },
      send: (stanza) =>
        wire.send({ ...stanza, attrs: { xmlns: 'jabber:client', ...stanza.attrs } }),
    };
    server.sessions.add(session);
    wires.set(session, wire);
    try {
      for (;;) {
        const stanza = await wire.next();
        const listener = hear[stanza.name];
        if (!listener) throw new StreamError('unsupported-stanza-type');
        if (stanza.attrs.xmlns !== 'jabber:client') throw new StreamError('invalid-namespace');
        received.push({ userId, stanza: toText(stanza) });
        listener(server, session, stanza);
      }
    } finally {
      wires.delete(session);
      becomeUnavailable(server, session);
      server.sessions.delete(session);
    }
  }

  const greet = (socket: WebSocket) => {
    const wire = openWire(socket);
    serve(wire).catch((error: unknown) => wire.end(error));
  };
  return {
    ...acceptSockets(http, greet),
    received,
    goSilent: (userId, hears) =>
      server.sessionsOf(userId).forEach((session) => wires.get(session)!.mute(hears)),
    send(userId, stanza) {
      for (const session of server.sessionsOf(userId)) wires.get(session)!.sendText(stanza);
    },
  };
}
