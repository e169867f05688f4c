import { existsSync, readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import path from 'node:path';

import { exportApp as exportWeb } from '../scripts/bundle.mjs';

export const root = path.join(import.meta.dirname, '..');
const cache = path.join(root, 'node_modules/.cache/bench');

const TYPES: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript' };

/** A production build whose pages find the given servers. */
export async function exportApp(name: string, env: Record<string, string>): Promise<string> {
  const folder = path.join(cache, name);
  await exportWeb('web', folder, { quiet: true, env });
  return folder;
}

/** Serves a build as a web host does: what has a hash in its name stays in the browser. */
export async function serve(folder: string) {
  const server = createServer(({ url = '/' }, response) => {
    const asked = path.join(folder, new URL(url, 'http://localhost').pathname);
    const file = path.extname(asked) && existsSync(asked) ? asked : path.join(folder, 'index.html');
    const keeps = /^\/(_expo|assets)\//.test(url) ? 'max-age=31536000, immutable' : 'no-cache';
    const type = TYPES[path.extname(file)] ?? 'application/octet-stream';
    response.writeHead(200, { 'content-type': type, 'cache-control': keeps });
    response.end(readFileSync(file));
  });
  await new Promise<void>((resolve) => server.listen(0, resolve));
  return { url: `http://localhost:${(server.address() as AddressInfo).port}`, server };
}
