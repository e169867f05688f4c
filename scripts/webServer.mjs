// Serves an exported web build: the app's page for each of its addresses, and the files beside it.
import { existsSync, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import path from 'node:path';

import { listen } from './processes.mjs';

const types = {
  '.css': 'text/css',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.mjs': 'text/javascript; charset=utf-8',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json',
  '.woff2': 'font/woff2',
};

/** What browsers may name in `Accept-Encoding`, the smaller one first, and how such files end. */
const encodings = { br: '.br', gzip: '.gz' };

/** Of those in which the file lies there. */
function encodingFor(file, header = '') {
  const accepted = header
    .split(',')
    .filter((one) => !/;\s*q=0(\.0*)?\s*$/.test(one))
    .map((one) => one.split(';')[0].trim());
  return Object.keys(encodings).find(
    (name) => accepted.includes(name) && existsSync(file + encodings[name]),
  );
}

/** Names in these folders carry a hash of their content. */
const isFixed = (address) => /^\/(_expo|assets)\//.test(address);

/** The app's own addresses have no ending: a missing script must not be answered with its page. */
function fileOf(folder, address) {
  const wanted = path.join(folder, path.normalize(address));
  const inside = wanted.startsWith(folder + path.sep);
  if (inside && existsSync(wanted) && statSync(wanted).isFile()) return wanted;
  return isFixed(address) || path.extname(address) ? undefined : path.join(folder, 'index.html');
}

async function answerFrom(folder, { url, headers }) {
  const address = decodeURIComponent(url.split('?')[0]);
  const file = fileOf(folder, address);
  if (!file) return { status: 404 };
  const encoding = encodingFor(file, headers['accept-encoding']);
  const body = await readFile(encoding ? file + encodings[encoding] : file);
  return {
    status: 200,
    body,
    headers: {
      'Content-Type': types[path.extname(file)] ?? 'application/octet-stream',
      'Content-Length': body.length,
      'Cache-Control': isFixed(address) ? 'public, max-age=31536000, immutable' : 'no-cache',
      Vary: 'Accept-Encoding',
      ...(encoding && { 'Content-Encoding': encoding }),
    },
  };
}

/**
 * Takes the wanted port or the next free one, before there is anything to serve: `show` names the
 * folder of the build.
 */
export async function openWebServer(wanted) {
  let folder;
  const server = createServer(async (request, response) => {
    if (!folder) {
      response.writeHead(503, { 'Retry-After': '5' }).end('The web app is being built.');
      return;
    }
    const { status, headers, body } = await answerFrom(folder, request).catch((error) => ({
      status: error instanceof URIError ? 400 : 500,
    }));
    response.writeHead(status, headers).end(request.method === 'HEAD' ? undefined : body);
  });
  const port = await listen(server, wanted);
  const show = (built) => (folder = path.resolve(built));
  return { port, url: `http://localhost:${port}`, show };
}
