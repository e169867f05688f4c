/*
 * Stands between the app and a chat server, with one WebSocket to each side per device. Texts pass
 * unchanged both ways, while the flags of a Line decide whether they pass at all. The user of a
 * line is learnt from the server's login answer, and from then on the stanzas of the app are
 * recorded.
 */
import type { Server as HttpServer } from 'node:http';
import { WebSocket } from 'ws';
import { readJid } from '../addresses.ts';
import type { DemoChat } from '../openChat.ts';
import { acceptSockets, PROTOCOL } from '../sockets.ts';
import { childOf, parseXml, textOf } from '../xml.ts';

/** One device, with its own connection to the server behind. */
type Line = { device: WebSocket; userId?: number; isMute: boolean; isDeaf: boolean };

/** The user whom the server has just let in, by its answer. */
function readLogin(text: string): number | undefined {
  // A cheap look at the text first, so that not everything has to be parsed before the login is
  // complete.
  if (!text.includes('urn:ietf:params:xml:ns:xmpp-bind')) return undefined;
  const bound = childOf(parseXml(text), 'bind');
  return readJid(textOf(bound && childOf(bound, 'jid')))?.id;
}

/** Hands everything on between the app and another chat server, and can disturb it on the way. */
export function relayChat(http: HttpServer, service: string): DemoChat {
  const lines = new Set<Line>();
  const received: DemoChat['received'] = [];

  function greet(device: WebSocket) {
    const line: Line = { device, isMute: false, isDeaf: false };
    const server = new WebSocket(service, [PROTOCOL]);
    // The device may talk before the connection behind is open; its texts wait here and go out in
    // their order.
    const early: string[] = [];
    lines.add(line);
    device.on('message', (data) => {
      const text = String(data);
      if (line.isDeaf) return;
      // What belongs to the login itself comes before the user is known and is therefore not
      // recorded.
      if (line.userId) received.push({ userId: line.userId, stanza: text });
      if (server.readyState === server.OPEN) server.send(text);
      else early.push(text);
    });
    server.on('open', () => early.forEach((text) => server.send(text)));
    server.on('message', (data) => {
      const text = String(data);
      // Read even when the line is mute, and only until an id is found.
      line.userId ??= readLogin(text);
      if (!line.isMute) device.send(text);
    });
    server.on('error', () => device.terminate());
    server.on('close', () => device.close());
    device.on('close', () => {
      lines.delete(line);
      server.close();
    });
  }

  const linesOf = (userId: number) => [...lines].filter((line) => line.userId === userId);
  return {
    ...acceptSockets(http, greet),
    received,
    // By default both directions stop; with hears set, isDeaf stays false and the app's stanzas
    // still go through.
    goSilent: (userId, hears = false) =>
      linesOf(userId).forEach((line) => Object.assign(line, { isMute: true, isDeaf: !hears })),
    send: (userId, stanza) => linesOf(userId).forEach(({ device }) => device.send(stanza)),
  };
}
