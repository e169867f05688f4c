// Serves an exported web build; every address that is no file shows the app.
import { createReadStream, existsSync, statSync } from 'node:fs';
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
};

function fileOf(folder, url) {
  const wanted = path.join(folder, path.normalize(decodeURIComponent(url.split('?')[0])));
  const inside = wanted.startsWith(folder + path.sep);
  return inside && existsSync(wanted) && statSync(wanted).isFile()
    ? wanted
    : path.join(folder, 'index.html');
}

/** Names in these folders carry a hash of their content. */
const isFixed = (file) => /[\\/](_expo|assets)[\\/]/.test(file);

/**
 * Takes the wanted port or the next free one, before there is anything to serve: `show` names the
 * folder of the build.
 */
export async function openWebServer(wanted) {
  let folder;
  const server = createServer((request, response) => {
    if (!folder) {
      response.writeHead(503, { 'Retry-After': '5' }).end('The web app is being built.');
      return;
    }
    let file;
    try {
      file = fileOf(folder, request.url);
    } catch {
      response.writeHead(400).end();
      return;
    }
    response.writeHead(200, {
      'Content-Type': types[path.extname(file)] ?? 'application/octet-stream',
      'Content-Length': statSync(file).size,
      'Cache-Control': isFixed(file) ? 'public, max-age=31536000, immutable' : 'no-cache',
    });
    if (request.method === 'HEAD') response.end();
    else createReadStream(file).pipe(response);
  });
  const port = await listen(server, wanted);
  const show = (built) => (folder = path.resolve(built));
  return { port, url: `http://localhost:${port}`, show };
}
