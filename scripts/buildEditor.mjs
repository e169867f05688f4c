// Builds the page of the rich-text editor into one HTML text, which the app loads into a web view.
import { build } from 'esbuild';
import { readFileSync } from 'node:fs';
import path from 'node:path';

import { root } from './processes.mjs';

const folder = path.join(root, 'src', 'components', 'richText', 'editor');

/** Answers the page, in JSON, and the names of the files that are in it. */
export async function buildEditor() {
  const { outputFiles, metafile } = await build({
    entryPoints: [path.join(folder, 'page.ts')],
    absWorkingDir: root,
    bundle: true,
    metafile: true,
    write: false,
    minify: true,
    charset: 'utf8',
    format: 'iife',
    // Web views of older phones.
    target: 'es2020',
    define: { 'process.env.NODE_ENV': '"production"' },
  });
  // Text that ends a script element must not stand inside it.
  const script = outputFiles[0].text.replace(/<\/script/gi, '<\\/script');
  const html = readFileSync(path.join(folder, 'page.html'), 'utf8');
  const page = JSON.stringify({ html: html.replace('/*page*/', () => script) });
  return { page, files: Object.keys(metafile.inputs) };
}
