/*
 * Runs an XmppSession against a local server that completes the WebSocket handshake by hand and
 * then drops the connection. The test waits for onOver, then 100 ms more for stray rejections, and
 * expects exactly one reported error.
 */
import { createHash } from 'node:crypto';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { XmppSession } from './XmppSession';

const KEY_END = '258EAFA5-E914-47DA-95CA-C5AB0DC85B11';

/** A busy server lets members in and hangs up before it has said a word. */
async function hangUpOnAll(): Promise<{ url: string; close(): void }> {
  const server = createServer().on('upgrade', ({ headers }, socket) => {
    // The handshake demands this hash of the client's key and the fixed ending. Without it the
    // client refuses the upgrade, and the loss during the opening would not be what is tested.
    const key = createHash('sha1').update(`${headers['sec-websocket-key']}${KEY_END}`);
    const lines = [
      'HTTP/1.1 101 Switching Protocols',
      'Upgrade: websocket',
      'Connection: Upgrade',
      'Sec-WebSocket-Protocol: xmpp',
      `Sec-WebSocket-Accept: ${key.digest('base64')}`,
    ];
    socket.write(`${lines.join('\r\n')}\r\n\r\n`);
    socket.once('data', () => socket.destroy());
  });
  // Port 0 lets the system pick a free one, which address() knows only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const { port } = server.address() as AddressInfo;
  return { url: `ws://localhost:${port}/`, close: () => void server.close() };
}

test('a connection that is lost while it opens is told once, and throws nothing', async () => {
  const server = await hangUpOnAll();
  const account = { service: server.url, domain: 'localhost', username: 'ada', password: 'x' };
  const errors: Error[] = [];
  await new Promise<void>((onOver) => {
    const ignore = () => undefined;
    const onError = (error: Error) => void errors.push(error);
    return new XmppSession(account, { onOver, onError, onOnline: ignore, onStanza: ignore });
  });
  // What nobody catches fails the test a moment later.
  await new Promise((resolve) => setTimeout(resolve, 100));
  server.close();
  expect(errors).toHaveLength(1);
});
