// Stands in for a file of the web library, which gives every length in pixels (metro.config.js).
import withPixels from 'react-native-web/dist/exports/StyleSheet/compiler/normalizeValueWithProperty';

const OF_TEXTS = new Set<string | undefined>(['fontSize', 'lineHeight', 'letterSpacing']);

/** Texts follow the size that the browser asks for. */
export default function lengthOf(value: unknown, property?: string): unknown {
  return typeof value === 'number' && OF_TEXTS.has(property)
    ? `${value / 16}rem`
    : withPixels(value, property);
}
