import path from 'node:path';

import { build } from 'esbuild';

const root = path.join(import.meta.dirname, '..');

/** The app's code for Node: its browser forms, but the database's own file for Node. */
const database = {
  name: 'database',
  setup: (context: import('esbuild').PluginBuild) =>
    context.onResolve({ filter: /^\.\/storage$/ }, ({ resolveDir }) =>
      resolveDir.endsWith('objectDatabase')
        ? { path: path.join(resolveDir, 'storage.node.ts') }
        : undefined,
    ),
};

/** Some modules look at the screen when they load. */
const PAGE = `import { createRequire } from 'node:module';
const require = createRequire(import.meta.url);
Object.assign(globalThis, { window: globalThis, innerWidth: 390, innerHeight: 844, devicePixelRatio: 3 });`;

/** Makes one file of a program that uses the app's code, and answers its place. */
export async function bundleForNode(entry: string): Promise<string> {
  const outfile = path.join(
    root,
    'node_modules/.cache/bench',
    `${path.basename(entry, '.ts')}.mjs`,
  );
  await build({
    entryPoints: [path.join(import.meta.dirname, entry)],
    outfile,
    bundle: true,
    platform: 'node',
    format: 'esm',
    resolveExtensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.mjs', '.js', '.json'],
    alias: { 'react-native': 'react-native-web' },
    define: { 'process.env.NODE_ENV': '"production"', __DEV__: 'false' },
    banner: { js: PAGE },
    plugins: [database],
    logLevel: 'error',
  });
  return outfile;
}
