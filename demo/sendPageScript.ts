import type { IncomingMessage, ServerResponse } from 'node:http';
import { fileURLToPath } from 'node:url';

const ADDRESS = /^\/page\/(\w+)\.js$/;

async function bundle(name: string): Promise<string> {
  // Most who start this server never open a page that needs it.
  const { build } = await import('esbuild');
  const entry = fileURLToPath(new URL(`./page/${name}.ts`, import.meta.url));
  const options = { bundle: true, write: false, format: 'esm', target: 'es2022' } as const;
  const { outputFiles } = await build({ entryPoints: [entry], ...options });
  return outputFiles[0].text;
}

/** Scripts of our own pages, with the app's modules that they use. Answers whether one was meant. */
export async function sendPageScript({ url = '' }: IncomingMessage, response: ServerResponse) {
  const [, name] = ADDRESS.exec(url) ?? [];
  if (!name) return false;
  const script = await bundle(name);
  response.writeHead(200, { 'content-type': 'text/javascript; charset=utf-8' }).end(script);
  return true;
}
