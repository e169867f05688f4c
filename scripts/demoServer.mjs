import { Buffer } from 'node:buffer';
import { once } from 'node:events';

import { freePort, start } from './processes.mjs';

/** Replaces a build's server addresses by those of the demo society. */
export const demoAddresses = (url) => ({
  CONFIGURATOR_URL: url,
  PRAVIK_URL: `${url}/`,
  ZUVO_STUDIO_URL: url,
  PUSH_URL: `${url}/demo/push`,
  VIDEO_SIGNALS_URL: `${url}/video`,
  CHAT_URL: `${url.replace(/^http/, 'ws')}/ws`,
});

/** Starts the demo society's servers; answers their address. */
export async function startDemoServer(...options) {
  let port = Number(process.env.DEMO_PORT ?? 4400);
  for (let attempt = 0; attempt < 3; attempt += 1) {
    port = await freePort(port);
    const server = start('node', ['demo/server.ts', '--port', String(port), ...options], {
      stdio: ['ignore', 'pipe', 'inherit'],
    });
    // It speaks as soon as it listens, and ends where another was quicker to take the port.
    const [isListening] = await Promise.race([once(server.stdout, 'data'), once(server, 'exit')]);
    if (isListening instanceof Buffer) return `http://localhost:${port}`;
  }
  throw new Error('The demo server does not start.');
}
