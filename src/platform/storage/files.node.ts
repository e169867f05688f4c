/*
 * Keeps named files in a temporary folder of this process, for code that runs under Node.
 * Downloads pass through `receive`, which checks the length; reading in pieces passes through
 * `read` and then `decode`. What writes makes the folder first.
 */
import { existsSync } from 'node:fs';
import { copyFile, mkdir, open, readFile, rm } from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';

import type { Files } from './files';
import { decode, receive } from './fileTransfer';

const folder = path.join(os.tmpdir(), `society-app-${process.pid}`);
/**
 * Encoding turns "a/b" into "a%2Fb", so the name stays one file in the folder.
 */
const placeOf = (name: string) => path.join(folder, encodeURIComponent(name));

async function create(name: string) {
  await mkdir(folder, { recursive: true });
  return open(placeOf(name), 'w');
}

async function* read(name: string, size: number) {
  const file = await open(placeOf(name));
  try {
    for (;;) {
      // Each piece gets its own buffer, so a later read can't overwrite one already handed out.
      const { bytesRead, buffer } = await file.read(Buffer.alloc(size), 0, size);
      if (bytesRead === 0) return;
      // 10 bytes read by 4 come as 4, 4 and 2.
      yield buffer.subarray(0, bytesRead);
    }
  } finally {
    // Runs also when the consumer stops early.
    await file.close();
  }
}

/** For tests and benchmarks. */
export const files: Files = {
  async download(url, name, options = {}) {
    const answer = await fetch(url, { signal: options.signal });
    const file = await create(name);
    try {
      return await receive(answer, async (piece) => void (await file.write(piece)), options);
    } finally {
      await file.close();
    }
  },
  chunks: (name, size) => decode(read(name, size)),
  readText: (name) => readFile(placeOf(name), 'utf8'),
  exists: async (name) => existsSync(placeOf(name)),
  remove: (name) => rm(placeOf(name), { force: true }),
  async copyAsset(asset, name) {
    if (!existsSync(asset)) return false;
    await mkdir(folder, { recursive: true });
    await copyFile(asset, placeOf(name));
    return true;
  },
  bytesAt: async (uri) => new Uint8Array(await (await fetch(uri)).arrayBuffer()),
};
