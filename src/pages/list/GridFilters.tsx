/*
 * Draws the row above a grid of cards, with a search field that widens once from a narrow start to
 * the full column. An animated value goes from 0 to 1 after mounting and is mapped to the field's
 * width on each render. Typed and submitted text goes straight to the two callbacks, so no search
 * state is held here.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { SearchBar } from '../../components/inputs/SearchBar';
import { CONTENT_WIDTH, readableColumn, spacing } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import { motion } from '../../platform/screen/reducedMotion';

type GridFiltersProps = {
  handleSearch: (text: string) => void;
  hasSearch?: boolean;
  onSubmitSearch: (text: string) => void;
};

/**
 * Width of the field before it opens, in layout units.
 */
const NARROW = 100;

/** Above a grid of cards: its search field, which opens when it is first shown. */
export function GridFilters({ handleSearch, hasSearch = true, onSubmitSearch }: GridFiltersProps) {
  const { width } = useTheme().dimensions;
  // The lazy initial state keeps one animated value through all renders, so a new render does not
  // close the field again.
  const [opened] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // The native driver cannot animate a width, so this runs in JavaScript.
    const opening = { toValue: 1, duration: motion(200), useNativeDriver: false };
    Animated.timing(opened, opening).start();
  }, [opened]);
  // Worked out on each render, so an opened field follows a resized window without a second
  // animation.
  const outputRange = [NARROW, Math.min(width - 2 * spacing.l, CONTENT_WIDTH)];
  return (
    <View style={styles.row}>
      {hasSearch && (
        <Animated.View style={{ width: opened.interpolate({ inputRange: [0, 1], outputRange }) }}>
          <SearchBar
            placeholder={translate('listSearchCommonPlaceholder')}
            onChangeText={handleSearch}
            onSubmitSearch={onSubmitSearch}
          />
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { ...readableColumn, padding: spacing.l },
});
