import path from 'node:path';

import { build, type Plugin } from 'esbuild';

const root = path.join(import.meta.dirname, '..');
const DATABASE = path.join(root, 'src/platform/objectDatabase');
const DEVICE = /^(react-native|expo|@expo|@react-native|@sentry|onesignal)/;

/** Answers every call and every name with itself. */
const NOTHING = `
const nothing = new Proxy(function () {}, {
  get: (target, name) =>
    name === Symbol.toPrimitive ? () => '' : name === Symbol.iterator ? function* () {} : nothing,
  apply: () => nothing,
  construct: () => nothing,
});
module.exports = Object.create(new Proxy({}, { get: () => nothing }), { __esModule: { value: true } });`;

/** The app's code in Node: screens and devices do nothing, the database has its file for Node. */
const withoutDevice: Plugin = {
  name: 'withoutDevice',
  setup({ onResolve, onLoad }) {
    const nothing = { path: 'nothing', namespace: 'nothing' };
    onResolve({ filter: DEVICE }, () => nothing);
    onResolve({ filter: /\/platform\// }, ({ path: name }) =>
      name.includes('/objectDatabase/') ? undefined : nothing,
    );
    onResolve({ filter: /^\.\/storage$/ }, ({ resolveDir }) =>
      resolveDir === DATABASE ? { path: path.join(DATABASE, 'storage.node.ts') } : undefined,
    );
    onLoad({ filter: /.*/, namespace: 'nothing' }, () => ({ contents: NOTHING }));
  },
};

/** Makes one file of a program that uses the app's code, and answers its place. */
export async function bundleForNode(entry: string): Promise<string> {
  const name = `${path.basename(entry, '.ts')}.mjs`;
  const outfile = path.join(root, 'node_modules/.cache/bench', name);
  await build({
    entryPoints: [path.join(import.meta.dirname, entry)],
    outfile,
    bundle: true,
    platform: 'node',
    format: 'esm',
    define: { 'process.env.NODE_ENV': '"production"', __DEV__: 'false' },
    banner: {
      js: "import { createRequire } from 'node:module'; const require = createRequire(import.meta.url);",
    },
    plugins: [withoutDevice],
    logLevel: 'error',
  });
  return outfile;
}
