/*
 * Feeds joinScripts a small made-up bundle and checks the names and sources of the files it
 * returns. Both tests get their input from bundle(), which answers a map from file name to source,
 * and find a file by the start of its name, since the ending may change with the content. The
 * second test compares two bundles that differ only in one shared script.
 */
import { deepEqual, equal, notEqual } from 'node:assert/strict';
import path from 'node:path';
import { test } from 'node:test';

import joinScripts from './joinScripts.js';

const FOLDER = '_expo/static/js/web';
const RUNTIME = 'setUp();';

/** What the bundler writes: its runtime, the start, a screen and what that shares with others. */
function bundle({ shared = 'shared-1' } = {}) {
  const script = (name, source, metadata) => ({
    type: 'js',
    filename: `${FOLDER}/${name}.js`,
    source,
    metadata: { isAsync: true, requires: ['a'], ...metadata },
  });
  const needed = `["/${FOLDER}/Screen-1.js","/${FOLDER}/__${shared}.js","/${FOLDER}/__shared-9.js"]`;
  const output = {
    artifacts: [
      script('index-1', `load(${needed});`, { isAsync: false, entryChunks: {} }),
      script('runtime-1', RUNTIME, { isAsync: false, requires: [] }),
      script('Screen-1', `again(${needed});`),
      script('Alone-1', 'alone();'),
      script(`__${shared}`, `code('${shared}');`),
      script('__shared-9', 'other();'),
    ],
  };
  const { artifacts } = joinScripts(output, path.join(import.meta.dirname, '..'));
  return new Map(artifacts.map(({ filename, source }) => [filename, source]));
}

const nameOf = (files, start) =>
  [...files.keys()].find((name) => name.startsWith(`${FOLDER}/${start}-`));

test('what screens share is one file, and every file that is asked for is there', () => {
  const files = bundle();
  // Six scripts go in. The runtime moves to the front of the index and the two shared ones become
  // one, which leaves index, Screen, Alone and shared.
  equal(files.size, 4);
  const start = files.get(nameOf(files, 'index'));
  equal(start.indexOf(RUNTIME), 0);
  const asked = JSON.parse(/\[.*\]/.exec(start)[0]).map((address) => address.slice(1));
  deepEqual(asked, [nameOf(files, 'Screen'), nameOf(files, 'shared')]);
});

test('browsers keep no file that names files of another release', () => {
  const [before, after] = [bundle(), bundle({ shared: 'shared-2' })];
  for (const name of ['index', 'Screen', 'shared'])
    notEqual(nameOf(before, name), nameOf(after, name));
  // This script names no other file, so its cached copy stays good.
  equal(nameOf(before, 'Alone'), nameOf(after, 'Alone'));
});
