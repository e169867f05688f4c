import type { TextStyle, ViewStyle } from 'react-native';

/** The two halves of an element's look: what its letters inherit and what its box keeps. */
export type HtmlStyle = { text: TextStyle; box: ViewStyle };

type Read = (value: string, fontSize: number) => string | number | undefined;

const UNITS: Record<string, number> = { px: 1, '': 1, pt: 4 / 3 };

export const LONGEST = 5000;

/** Points; nothing below 0, which would draw over the app around the text, and nothing absurd. */
function length(value: string, fontSize: number): number | undefined {
  const [, digits, unit = ''] = /^(\d+(?:\.\d+)?|\.\d+)(px|pt|r?em|)$/i.exec(value) ?? [];
  if (!digits) return undefined;
  const points = Number(digits) * (UNITS[unit.toLowerCase()] ?? fontSize);
  return points <= LONGEST ? Math.round(points * 100) / 100 : undefined;
}

/** Letters without a size end the app on Android. */
const letterSize: Read = (value, fontSize) => {
  const size = length(value, fontSize);
  return size === undefined ? undefined : Math.max(size, 1);
};

const lengthOrShare: Read = (value, fontSize) =>
  /^\d{1,2}(\.\d+)?%$|^100%$/.test(value) ? value : length(value, fontSize);

const color: Read = (value) =>
  /^(#[\da-f]{3,8}|(rgb|hsl)a?\([\d.,%\s/]+\)|[a-z]+)$/i.test(value) &&
  !/^(inherit|initial|unset|revert|currentcolor|windowtext|window)$/i.test(value)
    ? value
    : undefined;

const oneOf =
  (...allowed: string[]): Read =>
  (value) =>
    allowed.includes(value) ? value : undefined;

// Maps: a declaration named "constructor" must find nothing.
const TEXT = new Map<string, [name: keyof TextStyle, read: Read]>(
  Object.entries({
    color: ['color', color],
    'font-size': ['fontSize', letterSize],
    'font-style': ['fontStyle', oneOf('normal', 'italic')],
    'font-weight': [
      'fontWeight',
      oneOf('normal', 'bold', '100', '200', '300', '400', '500', '600', '700', '800', '900'),
    ],
    'line-height': [
      'lineHeight',
      (value, size) => (/[a-z]$/.test(value) ? length(value, size) : undefined),
    ],
    'text-align': ['textAlign', oneOf('left', 'center', 'right', 'justify')],
    'text-decoration': ['textDecorationLine', oneOf('none', 'underline', 'line-through')],
    'text-decoration-line': ['textDecorationLine', oneOf('none', 'underline', 'line-through')],
    'text-transform': ['textTransform', oneOf('none', 'uppercase', 'lowercase', 'capitalize')],
  }),
);

const BOX = new Map<string, [name: keyof ViewStyle, read: Read]>(
  Object.entries({
    'align-items': ['alignItems', oneOf('center', 'flex-start', 'flex-end', 'stretch')],
    'background-color': ['backgroundColor', color],
    background: ['backgroundColor', color],
    'border-color': ['borderColor', color],
    'border-radius': ['borderRadius', length],
    'border-width': ['borderWidth', length],
    'flex-direction': ['flexDirection', oneOf('row', 'column')],
    'flex-wrap': ['flexWrap', oneOf('wrap', 'nowrap')],
    'justify-content': ['justifyContent', oneOf('center', 'flex-start', 'flex-end')],
    width: ['width', lengthOrShare],
  }),
);

const SIDES = ['top', 'right', 'bottom', 'left'] as const;

const sideName = (kind: string, side: string, end = '') =>
  `${kind}${side[0]!.toUpperCase()}${side.slice(1)}${end}` as keyof ViewStyle;

for (const side of SIDES) {
  BOX.set(`margin-${side}`, [sideName('margin', side), length]);
  BOX.set(`padding-${side}`, [sideName('padding', side), length]);
  BOX.set(`border-${side}-width`, [sideName('border', side, 'Width'), length]);
}

/** "margin: 0 8px" says all four sides at once. */
function unfold(name: string, value: string): [string, string][] {
  if (name !== 'margin' && name !== 'padding') return [[name, value]];
  const [top = '', right = top, bottom = top, left = right] = value.split(/\s+/);
  return [top, right, bottom, left].map((part, index) => [`${name}-${SIDES[index]}`, part]);
}

/** None that is drawn needs more; platforms take seconds to read a colour of 100 kB. */
const LONGEST_DECLARATION = 200;

export const declarationsOf = (style: string): [name: string, value: string][] =>
  style.split(';').flatMap((declaration) => {
    const colon = declaration.indexOf(':');
    if (colon < 0 || declaration.length > LONGEST_DECLARATION) return [];
    const value = declaration.slice(colon + 1).replace(/!important/i, '');
    return [[declaration.slice(0, colon).trim().toLowerCase(), value.trim().toLowerCase()]];
  });

/**
 * What the app draws of an element's style attribute. Positions, layers, negative distances and
 * everything unknown stay out: a text keeps to its own place on the screen.
 */
export function readStyle(style = '', fontSize = 14): HtmlStyle {
  const result: HtmlStyle = { text: {}, box: {} };
  for (const [name, value] of declarationsOf(style).flatMap((one) => unfold(...one))) {
    const [property, read] = TEXT.get(name) ?? BOX.get(name) ?? [];
    const drawn = read?.(value, fontSize);
    if (!property || drawn === undefined) continue;
    Object.assign(TEXT.has(name) ? result.text : result.box, { [property]: drawn });
  }
  const { fontSize: size, lineHeight } = result.text;
  // Large letters would be cut off in the lines of the text around them.
  if (size && (!lineHeight || lineHeight < size))
    return { ...result, text: { ...result.text, lineHeight: Math.round(size * 1.43) } };
  return result;
}
