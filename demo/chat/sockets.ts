/*
 * Accepts WebSocket upgrades on one path and hands each opened socket to `greet`. Switching to
 * down cuts the open sockets and refuses further upgrades there until it is switched back.
 */
import type { IncomingMessage, Server as HttpServer } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer, type WebSocket } from 'ws';

const PATH = '/ws';
export const PROTOCOL = 'xmpp';

/** Takes the chat's WebSockets, beside the live channel's own ones. */
export function acceptSockets(http: HttpServer, greet: (socket: WebSocket) => void) {
  const sockets = new WebSocketServer({
    noServer: true,
    handleProtocols: (offered) => offered.has(PROTOCOL) && PROTOCOL,
  });
  let isDown = false;
  http.on('upgrade', (request: IncomingMessage, socket: Duplex, head: Buffer) => {
    // Left alone instead of destroyed, since another upgrade listener on this server may take it.
    if (request.url !== PATH) return;
    const isXmpp = request.headers['sec-websocket-protocol'] === PROTOCOL;
    if (isDown || !isXmpp) return void socket.destroy();
    sockets.handleUpgrade(request, socket, head, greet);
  });
  // Drops each connection at once, without a closing handshake.
  const close = () => sockets.clients.forEach((socket) => socket.terminate());
  return {
    close,
    setDown(value: boolean) {
      isDown = value;
      if (isDown) close();
    },
  };
}
