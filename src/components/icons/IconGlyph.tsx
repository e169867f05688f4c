import Feather from '@expo/vector-icons/Feather';
import FontAwesome from '@expo/vector-icons/FontAwesome';
import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { StyleProp, TextStyle } from 'react-native';
import type { IconSet } from './iconNames';

export type IconGlyphProps = {
  set: IconSet;
  name: string;
  size: number;
  color: string;
  style?: StyleProp<TextStyle>;
};

const SETS = {
  material: MaterialIcons,
  'material-community': MaterialCommunityIcons,
  'font-awesome': FontAwesome,
  feather: Feather,
  ionicons: Ionicons,
};

/** What it means is said by what holds it. */
const HIDDEN = { 'aria-hidden': true, importantForAccessibility: 'no-hide-descendants' } as const;

/** Phones have the names with the fonts. */
export const loadIconNames = async (_: IconSet) => undefined;

/**
 * A name that the font lacks draws nothing. `Object.hasOwn` also turns away inherited names such
 * as `toString`, which a plain lookup would find.
 */
export function IconGlyph({ set, name, ...props }: IconGlyphProps) {
  const Glyph = SETS[set];
  return Object.hasOwn(Glyph.glyphMap, name) ? (
    <Glyph {...HIDDEN} {...props} name={name as never} />
  ) : null;
}
