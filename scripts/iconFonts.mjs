// Writes the icon fonts of the web app. Whole, they weigh 1.4 MB even when packed, far too much for
// a first visit over a crowded network: so each comes in two files, the icons that the sources name
// and all of them. The browser fetches the second when a customer's content asks for others.
import { existsSync, mkdirSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import subsetFont from 'subset-font';

import { root } from './processes.mjs';

export const iconFonts = {
  material: 'MaterialIcons',
  'material-community': 'MaterialCommunityIcons',
  'font-awesome': 'FontAwesome',
  feather: 'Feather',
  ionicons: 'Ionicons',
};
const vendor = path.join(
  root,
  'node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons',
);

/** Every quoted text that could name an icon. */
function textsOfSources() {
  const folder = path.join(root, 'src');
  const files = readdirSync(folder, { recursive: true })
    .filter((name) => /\.tsx?$/.test(name) && !/\.test\.tsx?$|defaultStrings/.test(name))
    .map((name) => readFileSync(path.join(folder, name), 'utf8'));
  return new Set(files.join('\n').match(/(?<=['"])[a-z][a-z\d-]+(?=['"])/g));
}

const write = (file, content) => {
  mkdirSync(path.dirname(file), { recursive: true });
  writeFileSync(file, content);
};

async function pack(font, codes) {
  const text = String.fromCodePoint(...codes);
  return subsetFont(readFileSync(path.join(vendor, `Fonts/${font}.ttf`)), text, {
    targetFormat: 'woff2',
  });
}

/** Does nothing while the sources name the same icons as the last time. */
export async function writeIconFonts(target) {
  const texts = textsOfSources();
  const glyphs = Object.entries(iconFonts).map(([set, font]) => {
    const all = JSON.parse(readFileSync(path.join(vendor, `glyphmaps/${font}.json`), 'utf8'));
    const named = Object.entries(all).filter(([name]) => texts.has(name));
    return { set, font, all: Object.values(all), named: Object.fromEntries(named) };
  });
  const list = path.join(target, 'codes.json');
  const codes = JSON.stringify(Object.fromEntries(glyphs.map(({ set, named }) => [set, named])));
  if (existsSync(list) && readFileSync(list, 'utf8') === codes) return;
  for (const { set, font, all, named } of glyphs) {
    const whole = path.join(target, `${set}.woff2`);
    if (!existsSync(whole)) write(whole, await pack(font, all));
    write(path.join(target, `${set}-named.woff2`), await pack(font, Object.values(named)));
  }
  write(list, codes);
}
