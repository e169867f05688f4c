// An inner file of the web library, which comes without types.
declare module 'react-native-web/dist/exports/StyleSheet/compiler/normalizeValueWithProperty' {
  export default function withPixels(value: unknown, property?: string): unknown;
}
