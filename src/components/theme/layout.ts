import type { ViewStyle } from 'react-native';

/** Distances between things, in points. `l` is the edge of every screen and row. */
export const spacing = { xs: 4, s: 8, m: 12, l: 16, xl: 24, xxl: 32 } as const;

/** Corners: `s` cards, `m` buttons and inputs, `l` panels over the screen, `pill` fully round. */
export const radii = { s: 4, m: 6, l: 16, pill: 999 } as const;

/** Smallest height and width of anything that can be pressed. */
export const TOUCH_TARGET = 44;

/** Widens what is drawn smaller. */
export const HIT_SLOP = { top: 10, bottom: 10, left: 10, right: 10 };

/** Share of its opacity that a pressed control keeps. */
export const PRESSED_OPACITY = 0.6;

/** Widest column of text or form fields; wider screens centre it. */
export const CONTENT_WIDTH = 640;

/** The same with the edges of the screen. */
export const COLUMN_WIDTH = CONTENT_WIDTH + 2 * spacing.l;

/** What scrolls on a page stands in this column. */
export const readableColumn = {
  width: '100%',
  maxWidth: COLUMN_WIDTH,
  alignSelf: 'center',
} as const satisfies ViewStyle;

/** What is left on each side of that column in a window of this width. */
export const besideColumn = (width: number) => Math.max(0, (width - COLUMN_WIDTH) / 2);

/** Whether a window of this width has room for pictures beside texts. */
export const isWide = (width: number) => width > COLUMN_WIDTH;

/** The picture above a page leaves room for whose page it is, also on a phone on its side. */
export const coverBox = (windowHeight: number) =>
  ({
    width: '100%',
    aspectRatio: 2,
    maxHeight: Math.min(320, windowHeight * 0.4),
  }) as const satisfies ViewStyle;

/** Widest grid of cards. */
export const GRID_WIDTH = 1200;

export const gridColumn = { ...readableColumn, maxWidth: GRID_WIDTH } as const satisfies ViewStyle;

export const elevation = {
  card: { boxShadow: '0 1px 5px rgba(128, 128, 128, 0.5)' },
  raised: { boxShadow: '0 2px 3.84px rgba(0, 0, 0, 0.25)' },
  floating: { boxShadow: '0 8px 32px rgba(0, 0, 0, 0.24)' },
} as const satisfies Record<string, ViewStyle>;
