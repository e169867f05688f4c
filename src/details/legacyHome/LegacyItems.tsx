/*
 * Lays out the menu's icons as a wrapping grid of square pictures, each of them a link.
 * `itemLayout` gives the columns and the picture's share of the width, from which one side length
 * and one padding are worked out for all cells.
 */
import { StyleSheet, useWindowDimensions, View, type DimensionValue } from 'react-native';

import { ImageWithId } from '../../components/images/ImageWithId';
import { Link } from '../../components/links/Link';
import { radii } from '../../components/theme/layout';
import { device } from '../../platform/device/device';
import type { MenuIcon } from './homePage';
import { itemLayout } from './itemLayout';

/** The menu: a picture for each thing that it opens. */
export function LegacyItems({ icons }: { icons: MenuIcon[] }) {
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  const { perRow, size } = itemLayout(icons.length, { isLandscape, isTablet: device.isTablet });
  // Seven icons on a phone 400 wide and 700 high get a `size` of 1/5, so `side` is 80; the padding
  // is the smaller of 16 and 14.
  const side = Math.min(width, LARGEST) * size;
  // Below each other nearly as far apart as side by side, unless the window is low.
  const paddingVertical = Math.min(side / 5, height / 50);
  const cell = { width: `${100 / perRow}%` as DimensionValue, paddingVertical };
  // In landscape the negative margin takes back the first row's padding. The index in the key
  // tells apart icons that share a picture.
  return (
    <View style={[styles.grid, isLandscape && { marginTop: -paddingVertical }]}>
      {icons.map((icon, index) => (
        <View key={`${icon.image} ${index}`} style={[styles.cell, cell]}>
          <Item icon={icon} side={side} />
        </View>
      ))}
    </View>
  );
}

/** On a desk's wide screen the pictures would fill it. */
const LARGEST = 1200;

function Item({ icon, side }: { icon: MenuIcon; side: number }) {
  const { customLabel, image, url, screen, isExternal, password } = icon;
  // With a `url` the `screen` isn't handed on at all, so the link has one target.
  const target = url ? { url } : { screen: screen ?? undefined };
  return (
    <Link
      {...target}
      isExternal={isExternal ?? undefined}
      hasPassword={!!password}
      password={password}
      title={customLabel ?? undefined}
      aria-label={customLabel ?? undefined}
      style={styles.link}
    >
      <ImageWithId id={image ?? ''} style={{ width: side, height: side }} />
    </Link>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginVertical: 30, marginHorizontal: 5 },
  cell: { alignItems: 'center' },
  link: { borderRadius: radii.s, overflow: 'hidden' },
});
