import { Platform } from 'react-native';

const EDGE = 12;

/**
 * Where the three areas of a header stand in the browser. Phones place them by themselves, and the
 * navigator's types know only the phones' settings.
 */
export function headerAreas(header: { hasLeft: boolean; isSearching?: boolean }): object {
  if (Platform.OS !== 'web') return {};
  if (header.isSearching) {
    return {
      headerLeftContainerStyle: { display: 'none' },
      headerTitleContainerStyle: { flex: 1, maxWidth: 'none', marginHorizontal: 16 },
      headerRightContainerStyle: { display: 'none' },
    };
  }
  return {
    headerLeftContainerStyle: { display: 'flex', paddingLeft: header.hasLeft ? EDGE : 0 },
    headerTitleContainerStyle: {
      flexShrink: 1,
      maxWidth: '100%',
      marginStart: header.hasLeft ? 4 : 16,
      // Between the spinner of a refresh and the first icon.
      marginEnd: 8,
    },
    // Long titles give way to the icons.
    headerRightContainerStyle: {
      display: 'flex',
      flexBasis: 'auto',
      flexShrink: 0,
      paddingRight: EDGE,
    },
  };
}
