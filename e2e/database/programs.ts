import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import path from 'node:path';

import { build, type Plugin } from 'esbuild';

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
export async function servePage(): Promise<{ url: string; close(): void }> {
  const script = await bundle('page.ts', 'browser');
  const server = createServer((request, response) => {
    const isScript = request.url === '/page.js';
    response.setHeader('content-type', isScript ? 'text/javascript' : 'text/html');
    response.end(
      isScript ? script : '<!doctype html><script type="module" src="/page.js"></script>',
    );
  });
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const { port } = server.address() as AddressInfo;
  return { url: `http://localhost:${port}/`, close: () => server.close() };
}
