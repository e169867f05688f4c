import path from 'node:path';

import { build, type Plugin } from 'esbuild';

import { serveProgram } from '../serveProgram';

/** Expo declares types there that esbuild takes for values. */
const withoutDeclarations: Plugin = {
  name: 'withoutDeclarations',
  setup: ({ onLoad }) =>
    onLoad({ filter: /ts-declarations.global\.js$/ }, () => ({ contents: '' })),
};

/** As in the app's bundles: the chat's client brings ways to connect for Node.js. */
const withoutNode: Plugin = {
  name: 'withoutNode',
  setup({ onResolve, onLoad }) {
    const namespace = 'empty';
    onResolve({ filter: /^node:|^@xmpp\/(tcp|tls|starttls|sasl-scram-sha-1)$/ }, ({ path }) => ({
      path,
      namespace,
    }));
    onLoad({ filter: /.*/, namespace }, () => ({ contents: 'export default undefined' }));
  },
};

async function bundle(): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: [path.join(__dirname, 'page.ts')],
    bundle: true,
    write: false,
    outdir: '.',
    format: 'esm',
    alias: { 'react-native': 'react-native-web' },
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
    mainFields: ['browser', 'module', 'main'],
    loader: { '.js': 'jsx', '.png': 'empty', '.woff2': 'empty' },
    jsx: 'automatic',
    define: {
      __DEV__: 'false',
      global: 'globalThis',
      'process.env': '{}',
      'process.env.EXPO_OS': '"web"',
      'process.env.NODE_ENV': '"production"',
    },
    plugins: [withoutDeclarations, withoutNode],
    logLevel: 'error',
  });
  return outputFiles[0].text;
}

/** A page that offers the app's event data, without its screens, as `program`. */
export const servePage = async () => serveProgram(await bundle());
