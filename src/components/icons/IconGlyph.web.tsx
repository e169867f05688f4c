import { Asset } from 'expo-asset';
import { useEffect, useState, type CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import { ownMember } from '../../app/ownMember';
import { loadAtLast } from '../../platform/services/codeFiles';
import codes from '../../../.build/icons/codes.json';
import { fixedSize } from '../../platform/screen/textSize';
import type { IconGlyphProps } from './IconGlyph';
import type { IconSet } from './iconNames';

type Codes = Record<string, number>;

const namedInApp: Record<IconSet, Codes> = codes;

const ALL_CODES: Record<IconSet, () => Promise<{ default: Codes }>> = {
  material: () =>
    import('@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/MaterialIcons.json'),
  'material-community': () =>
    import('@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/MaterialCommunityIcons.json'),
  'font-awesome': () =>
    import('@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/FontAwesome.json'),
  feather: () =>
    import('@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/Feather.json'),
  ionicons: () =>
    import('@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/Ionicons.json'),
};

/* eslint-disable @typescript-eslint/no-require-imports -- how the bundler names a file */
const FILES: [set: IconSet, named: number, all: number][] = [
  [
    'material',
    require('../../../.build/icons/material-named.woff2'),
    require('../../../.build/icons/material.woff2'),
  ],
  [
    'material-community',
    require('../../../.build/icons/material-community-named.woff2'),
    require('../../../.build/icons/material-community.woff2'),
  ],
  [
    'font-awesome',
    require('../../../.build/icons/font-awesome-named.woff2'),
    require('../../../.build/icons/font-awesome.woff2'),
  ],
  [
    'feather',
    require('../../../.build/icons/feather-named.woff2'),
    require('../../../.build/icons/feather.woff2'),
  ],
  [
    'ionicons',
    require('../../../.build/icons/ionicons-named.woff2'),
    require('../../../.build/icons/ionicons.woff2'),
  ],
];
/* eslint-enable @typescript-eslint/no-require-imports */

const PRIVATE_USE = 'U+E000-F8FF,U+F0000-10FFFD';

const fontFace = (set: IconSet, file: number, range: string) => `@font-face {
  font-family: "icons-${set}"; font-display: block; unicode-range: ${range};
  src: url("${Asset.fromModule(file).uri}") format("woff2");
}`;

// The space makes this the font whose measures place the glyph.
const rangeOf = (set: IconSet) =>
  ['U+20', ...Object.values(namedInApp[set]).map((code) => `U+${code.toString(16)}`)].join(',');

// Bold text around a glyph must not thicken the drawing.
const GLYPH = `[data-glyph] {
  text-align: center; user-select: none; -webkit-user-select: none; white-space: pre;
  font-weight: normal
}`;

// Of two faces that hold a letter the later one counts, and only files that are needed load.
const faces = FILES.flatMap(([set, named, all]) => [
  fontFace(set, all, PRIVATE_USE),
  fontFace(set, named, rangeOf(set)),
]);
const style = document.createElement('style');
style.textContent = [GLYPH, ...faces].join('\n');
document.head.append(style);

const loaded: Partial<Record<IconSet, Codes>> = {};

/** The app itself names no icon of this code: the file with all of them loads. */
const UNNAMED = '\u{10FFFD}';

/** The icons of content show at once when their names were loaded before, and the file with them. */
export async function loadIconNames(set: IconSet): Promise<Codes> {
  if (!loaded[set]) document.fonts.load(`1em icons-${set}`, UNNAMED).catch(() => undefined);
  return (loaded[set] ??= (await loadAtLast(ALL_CODES[set])).default);
}

/** Icons that only a customer's content names wait for the list of all. */
function useCode(set: IconSet, name: string): number | undefined {
  const [all, setAll] = useState<Codes>();
  const known = ownMember(namedInApp[set], name) ?? ownMember(loaded[set] ?? {}, name);
  useEffect(() => {
    if (known !== undefined || !name) return;
    let isShown = true;
    loadIconNames(set).then(
      (names) => isShown && setAll(names),
      () => undefined,
    );
    return () => {
      isShown = false;
    };
  }, [known, name, set]);
  return known ?? ownMember(all ?? {}, name);
}

export function IconGlyph({ set, name, size, color, style }: IconGlyphProps) {
  const code = useCode(set, name);
  const measures = { fontSize: fixedSize(size), lineHeight: fixedSize(size), minWidth: size };
  const own = StyleSheet.flatten(style) as CSSProperties;
  return (
    <span
      aria-hidden
      data-glyph=""
      style={{ ...measures, fontFamily: `icons-${set}`, color, ...own }}
    >
      {code === undefined ? ' ' : String.fromCodePoint(code)}
    </span>
  );
}
