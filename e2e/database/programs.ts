/*
 * Bundles the two entry programs with esbuild into strings of ES module code, without writing
 * files: one for Node.js, the other for a page that is served to a browser.
 */
import path from 'node:path';

import { build, type Plugin } from 'esbuild';

import { serveProgram } from '../serveProgram';

/**
 * Sends imports of exactly `./storage` to `storage.node.ts` in the importing file's folder. The
 * browser build needs no such plugin, as it tries `.web.ts` before `.ts`.
 */
const nodeStorage: Plugin = {
  name: 'nodeStorage',
  setup: ({ onResolve }) =>
    onResolve({ filter: /^\.\/storage$/ }, ({ resolveDir }) => ({
      path: path.join(resolveDir, 'storage.node.ts'),
    })),
};

async function bundle(entry: string, platform: 'node' | 'browser'): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: [path.join(__dirname, entry)],
    bundle: true,
    write: false,
    format: 'esm',
    platform,
    resolveExtensions: platform === 'browser' ? ['.web.ts', '.ts'] : ['.ts'],
    plugins: platform === 'node' ? [nodeStorage] : [],
  });
  return outputFiles[0].text;
}

export const nodeProgram = () => bundle('nodeProgram.ts', 'node');

/** A page of its own origin that offers the program as `program`. */
export const servePage = async () => serveProgram(await bundle('page.ts', 'browser'));
