import { answers, freePort, start } from './processes.mjs';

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
  const port = await freePort(Number(process.env.DEMO_PORT ?? 4400));
  start('node', ['demo/server.ts', '--port', String(port), ...options], {
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  await answers(`http://localhost:${port}/`);
  return `http://localhost:${port}`;
}
