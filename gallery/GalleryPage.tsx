/*
 * Draws the two views of the gallery: the examples of one page under their titles, and an index
 * that lists the pages once for each customer. The index only writes addresses; following one
 * loads the gallery again with that page and those colours.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { textStyles } from '../src/components/theme/textStyles';
import { Palette } from '../src/components/theme/palette';
import { radii, spacing } from '../src/components/theme/layout';
import { CUSTOMERS } from './customers';
import type { Examples } from './examples';
import { pages } from './pages';

/**
 * Each example is rendered as an element and not called as a function, so its hooks belong to it
 * alone. The titles serve as keys.
 */
export function GalleryPage({ name, examples }: { name: string; examples: Examples }) {
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content} role="main">
      <Text role="heading" aria-level={1} style={textStyles.extraLargeText}>
        {name}
      </Text>
      {Object.entries(examples).map(([title, Example]) => (
        <View key={title} style={styles.example}>
          <Text role="heading" aria-level={2} style={styles.title}>
            {title}
          </Text>
          <Example />
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * The href is handed over by spreading an object, which gets past the type check for a prop that
 * Text does not declare. With customer 2, the entry "chat" leads to ?page=chat&colors=2.
 */
export function GalleryIndex() {
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content} role="main">
      <Text role="heading" aria-level={1} style={textStyles.extraLargeText}>
        Components
      </Text>
      {Object.entries(CUSTOMERS).map(([key, { name }]) => (
        <View key={key} style={styles.example}>
          <Text role="heading" aria-level={2} style={styles.title}>
            {name}
          </Text>
          {Object.keys(pages).map((page) => (
            <Text
              key={page}
              role="link"
              {...{ href: `?page=${page}&colors=${key}` }}
              style={[textStyles.largeText, styles.link]}
            >
              {page}
            </Text>
          ))}
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * The column fills narrow windows and stops growing at 760, centred in wider ones.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Palette.LIGHTGRAY1 },
  content: {
    padding: spacing.l,
    gap: spacing.l,
    width: '100%',
    maxWidth: 760,
    alignSelf: 'center',
  },
  example: {
    backgroundColor: Palette.WHITE,
    borderRadius: radii.m,
    padding: spacing.l,
    gap: spacing.m,
  },
  title: { ...textStyles.smallText, color: Palette.BLACK_60 },
  link: { paddingVertical: spacing.s },
});
