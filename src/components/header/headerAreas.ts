import { Platform, StyleSheet } from 'react-native';
import { gridColumn, readableColumn } from '../theme/layout';
import type { HeaderOptions } from './headerOptions';

const EDGE = 12;

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  search: { flex: 1, maxWidth: 'none', marginHorizontal: 16 },
  left: { display: 'flex', paddingLeft: EDGE },
  noLeft: { display: 'flex' },
  // The right margin is between the spinner of a refresh and the first icon.
  title: { flexShrink: 1, maxWidth: '100%', marginStart: 4, marginEnd: 8 },
  firstTitle: { flexShrink: 1, maxWidth: '100%', marginStart: 16, marginEnd: 8 },
  // Long titles give way to the icons.
  right: { display: 'flex', flexBasis: 'auto', flexShrink: 0, paddingRight: EDGE },
});

/** In wide windows a header stands above what its screen holds. */
const COLUMNS = {
  text: readableColumn,
  grid: gridColumn,
  window: { ...readableColumn, maxWidth: '100%' },
} as const;

type HeaderContent = Pick<HeaderOptions, 'contentWidth'> & {
  hasLeft: boolean;
  isSearching?: boolean;
};

/**
 * Where the three areas of a header stand in the browser. Phones place them by themselves, and the
 * navigator's types know only the phones' settings.
 */
export function headerAreas(header: HeaderContent): object {
  if (Platform.OS !== 'web') return {};
  const headerColumnStyle = COLUMNS[header.contentWidth ?? 'text'];
  if (header.isSearching) {
    return {
      headerColumnStyle,
      headerLeftContainerStyle: styles.hidden,
      headerTitleContainerStyle: styles.search,
      headerRightContainerStyle: styles.hidden,
    };
  }
  return {
    headerColumnStyle,
    headerLeftContainerStyle: header.hasLeft ? styles.left : styles.noLeft,
    headerTitleContainerStyle: header.hasLeft ? styles.title : styles.firstTitle,
    headerRightContainerStyle: styles.right,
  };
}
