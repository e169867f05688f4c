import { Asset } from 'expo-asset';

import { PRESSED_OPACITY } from './layout';

// Each face comes in two files; the browser fetches the second only for the letters it holds.
const LATIN =
  'U+0000-00FF,U+0131,U+0152-0153,U+02BB-02BC,U+02C6,U+02DA,U+02DC,U+0304,U+0308,U+0329,U+2000-206F,U+20AC,U+2122,U+2191,U+2193,U+2212,U+2215,U+FEFF,U+FFFD';
const LATIN_EXTENDED =
  'U+0100-02BA,U+02BD-02C5,U+02C7-02CC,U+02CE-02D7,U+02DD-02FF,U+1D00-1DBF,U+1E00-1E9F,U+1EF2-1EFF,U+2020,U+20A0-20AB,U+20AD-20C0,U+2113,U+2C60-2C7F,U+A720-A7FF';

/* eslint-disable @typescript-eslint/no-require-imports -- how the bundler names a file */
const FACES: [family: string, letters: string, file: number][] = [
  ['Cabin-Regular', LATIN, require('../../../assets/fonts/Cabin-Regular-latin.woff2')],
  ['Cabin-Regular', LATIN_EXTENDED, require('../../../assets/fonts/Cabin-Regular-latin-ext.woff2')],
  ['Cabin-Medium', LATIN, require('../../../assets/fonts/Cabin-Medium-latin.woff2')],
  ['Cabin-Medium', LATIN_EXTENDED, require('../../../assets/fonts/Cabin-Medium-latin-ext.woff2')],
  ['Cabin-Bold', LATIN, require('../../../assets/fonts/Cabin-Bold-latin.woff2')],
  ['Cabin-Bold', LATIN_EXTENDED, require('../../../assets/fonts/Cabin-Bold-latin-ext.woff2')],
  ['Roboto-Regular', LATIN, require('../../../assets/fonts/Roboto-Regular-latin.woff2')],
  [
    'Roboto-Regular',
    LATIN_EXTENDED,
    require('../../../assets/fonts/Roboto-Regular-latin-ext.woff2'),
  ],
];
/* eslint-enable @typescript-eslint/no-require-imports */

const fontFace = ([family, letters, file]: (typeof FACES)[number]) => `@font-face {
  font-family: "${family}"; font-display: swap; unicode-range: ${letters};
  src: url("${Asset.fromModule(file).uri}") format("woff2");
}`;

// Dark line around a light one: seen on any colour. Fields, which show a caret, need less.
const FOCUS_RING = `:focus { outline: none }
:focus-visible { outline: 2px solid #191919; outline-offset: 1px; box-shadow: 0 0 0 1px #fff }
[role=tabpanel]:focus-visible { outline-offset: -2px }
[role=tabpanel]:focus-visible::after { content: ''; position: absolute; inset: 0; border: 2px solid #191919; pointer-events: none }
[tabindex="-1"]:focus-visible { outline: none; box-shadow: none }
input:focus-visible, textarea:focus-visible { outline: none; box-shadow: inset 0 -2px #191919 }
[data-round]:focus-visible { box-shadow: inset 0 0 0 1px #191919 }`;

// A middle grey over all that the control shows: darker on light colours, lighter on dark ones.
const HOVER = `@media (hover: hover) {
[data-hover=area]:hover::after, [data-hover=disc]:hover::after {
  content: ""; position: absolute; inset: 0; border-radius: inherit; pointer-events: none;
  background: rgba(128, 128, 128, .14)
}
[data-hover=disc]:hover::after {
  inset: auto; top: 50%; left: 50%; width: 40px; height: 40px; margin: -20px; border-radius: 50%
}
[data-hover=line]:hover { text-decoration: underline }
[data-hover][aria-disabled=true]::after { display: none }
}`;

// Late enough for a finger that only begins to scroll.
const PRESS = `[data-press]:not([aria-disabled=true]):active {
  opacity: var(--pressed, ${PRESSED_OPACITY}); transition: opacity 0s 50ms
}`;

// An empty box behind the content takes the taps around it.
const REACH = `[data-reach]::before { content: ""; position: absolute; inset: var(--reach) }`;

// What a long press opens has a button for the mouse; holding a finger selects no text there.
const HOLD = `[data-onhover] { opacity: 0 }
:hover > [data-onhover], [data-onhover]:focus-within { opacity: 1 }
@media (hover: none) {
[data-onhover] { display: none }
[data-hold] { user-select: none; -webkit-user-select: none; -webkit-touch-callout: none }
}`;

const style = document.createElement('style');
style.textContent = [...FACES.map(fontFace), FOCUS_RING, HOVER, PRESS, REACH, HOLD].join('\n');
document.head.append(style);
