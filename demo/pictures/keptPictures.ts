import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const demo = path.join(import.meta.dirname, '..');
const cache = path.join(demo, '../node_modules/.cache/demoPictures');

/** All that has a say in what a picture looks like. */
const sources = ['pictures', 'content'].flatMap((name) =>
  readdirSync(path.join(demo, name), { withFileTypes: true }).filter((entry) => entry.isFile()),
);

function openFolder(): string {
  const hash = createHash('sha256');
  for (const { parentPath, name } of sources)
    hash.update(readFileSync(path.join(parentPath, name)));
  const folder = path.join(cache, hash.digest('hex').slice(0, 16));
  if (mkdirSync(folder, { recursive: true }))
    for (const old of readdirSync(cache))
      if (old !== path.basename(folder)) rmSync(path.join(cache, old), { recursive: true });
  return folder;
}

let folder: string | undefined;

/**
 * Reading a picture takes a hundredth of the time that drawing it takes. Tests start many servers: the
 * first one that is asked for a picture draws it for all.
 */
export function keepPicture(file: string, draw: () => Buffer | undefined): Buffer | undefined {
  let kept: string | undefined;
  try {
    folder ??= openFolder();
    kept = path.join(folder, `${encodeURIComponent(file)}.kept`);
    return readFileSync(kept);
  } catch {
    // Nobody has drawn it yet, or nothing can be kept here.
  }
  const picture = draw();
  try {
    if (!picture || !kept) return picture;
    writeFileSync(`${kept}.${process.pid}`, picture);
    renameSync(`${kept}.${process.pid}`, kept);
  } catch {
    // The next one draws it again.
  }
  return picture;
}
