import { readFileSync } from 'node:fs';
import path from 'node:path';

import { startDemo } from '../demo/server.ts';
import { root } from './webBuild.ts';

/** The servers that the build was made for; while someone tries the app, they run already. */
export async function runSociety() {
  const config = readFileSync(path.join(root, '.build/config.json'), 'utf8');
  const { url } = JSON.parse(config).properties.server as { url: string };
  const demo = await startDemo({ port: Number(new URL(url).port) }).catch(() => undefined);
  return { url, demo };
}
