// The notices that go with a release: the packages whose code is in it, and their licences.
import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import { buildEditor } from '../buildEditor.mjs';
import { iconFonts } from '../iconFonts.mjs';
import { autolinking } from '../native/autolinking.mjs';
import { root } from '../processes.mjs';
import { packageOf } from './packageOf.js';

const readText = (...place) => readFileSync(path.join(root, ...place), 'utf8').trim();
const inModules = (name) => path.join('node_modules', name);

/** The service worker names the parts that it is made of: "workbox:core:7.3.0". */
const partsOfWorker = (folder) =>
  [...readText(folder, 'serviceWorker.js').matchAll(/workbox:(\w+):\d/g)].map(([, part]) =>
    inModules(`workbox-${part}`),
  );

/** Some have native code only. */
async function linkedPackages(platform, unusedPackages) {
  const { modules } = await autolinking(root, 'resolve', platform, unusedPackages);
  return modules.map(({ packageName }) => inModules(packageName));
}

async function findPackages(platform, folder, unusedPackages) {
  const bundled = JSON.parse(readText(folder, '.packages'));
  if (!bundled.length) throw new Error(`The bundler does not say what is in ${folder}.`);
  const { files } = await buildEditor();
  const others =
    platform === 'web' ? partsOfWorker(folder) : await linkedPackages(platform, unusedPackages);
  const all = new Set([...bundled, ...files.map(packageOf), ...others]);
  return [...all].filter(Boolean).sort();
}

function readPackage(folder) {
  const { name, version, license } = JSON.parse(readText(folder, 'package.json'));
  const texts = readdirSync(path.join(root, folder))
    .filter((file) => /^(licen[cs]e|copying|notice)/i.test(file))
    .map((file) => readText(folder, file));
  return { name: `${name} ${version} (${license})`, licence: texts.join('\n\n') };
}

const fontFolder = 'assets/fonts';
const readFonts = () => [
  ...readdirSync(path.join(root, fontFolder))
    .filter((file) => file.endsWith('.txt'))
    .map((file) => ({
      name: `font ${/-(\w+)/.exec(file)[1]}`,
      licence: readText(fontFolder, file),
    })),
  // Their package speaks of its own code only.
  ...Object.values(iconFonts).map((font) => ({ name: `icon font ${font}`, licence: '' })),
];

/**
 * Writes `notices.txt` into the folder of a bundle. Answers the names of those in it that bring no text
 * of their licence.
 */
export async function writeNotices(platform, folder, unusedPackages) {
  const packages = await findPackages(platform, folder, unusedPackages);
  const namesByLicence = new Map([['', new Set()]]);
  for (const { name, licence } of [...packages.map(readPackage), ...readFonts()])
    namesByLicence.set(licence, (namesByLicence.get(licence) ?? new Set()).add(name));
  const sections = [...namesByLicence].map(([licence, names]) =>
    [[...names].join('\n'), licence || 'These bring no text of their licence.'].join('\n\n'),
  );
  writeFileSync(path.join(root, folder, 'notices.txt'), sections.join(`\n\n${'-'.repeat(80)}\n\n`));
  return namesByLicence.get('');
}
