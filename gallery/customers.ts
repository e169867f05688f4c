import type { AppColors } from '../src/components/theme/colors';

/** A dark brand, a light one and none at all: what is seen on one is seldom seen on the others. */
export const CUSTOMERS: Record<string, { name: string; colors: AppColors }> = {
  1: {
    name: 'Harbour Society of Medicine',
    colors: {
      primary: '#12355b',
      secondary: '#d64550',
      contrast: '#0b7a75',
      highlighted: '#8a5a00',
      multiBackground: '#f5f5f5',
      multiTileBackground: '#ffffff',
      multiTileText: '#12355b',
      mutiActionBarBtn: '#0b7a75',
      multiAppBar: '#12355b',
    },
  },
  2: {
    name: 'Sunfield Congress',
    colors: {
      primary: '#ffd166',
      secondary: '#26547c',
      contrast: '#f78c3b',
      highlighted: '#b3412e',
      multiBackground: '#fffaf0',
      multiTileBackground: '#fff3d6',
      multiTileText: '#3d2c00',
      mutiActionBarBtn: '#f78c3b',
      multiAppBar: '#ffe4a3',
    },
  },
  3: {
    name: 'White Coats United',
    colors: {
      primary: '#ffffff',
      secondary: '#ffffff',
      contrast: '#ffffff',
      highlighted: '#ffffff',
      multiBackground: '#ffffff',
      multiTileBackground: '#ffffff',
      multiTileText: '#ffffff',
      mutiActionBarBtn: '#ffffff',
      multiAppBar: '#ffffff',
    },
  },
};
