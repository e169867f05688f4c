/*
 * Lays out the icons at either end of a header. A list of entries becomes buttons of one size, and
 * the side around them is a row that can be shifted outwards. The shift makes up for the empty
 * space between a glyph and the edge of its button, so `headerButton` and `OUTER_SPACE` have to
 * change together.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../icons/Icon';
import { TOUCH_TARGET } from '../theme/layout';
import type { HeaderIcon } from './headerOptions';

type HeaderIconsProps = { icons: HeaderIcon[]; tint: string; onSearch: () => void };

export function HeaderIcons({ icons, tint, onSearch }: HeaderIconsProps) {
  return icons.map(({ component: Component, props, name, ...icon }, index) => {
    // Comes first, so an entry with both gets its component, and `tint` doesn't reach it. Names
    // serve as keys and must differ within a list.
    if (Component) return <Component key={name ?? index} {...props} />;
    if (!name) return null;
    return (
      <HeaderButton
        key={name}
        name={name}
        type={icon.type}
        color={icon.color ?? tint}
        onPress={icon.id === 'search' ? onSearch : icon.onPress}
        label={icon.accessibilityLabel}
      />
    );
  });
}

type HeaderButtonProps = {
  name: string;
  type?: string;
  color: string;
  onPress?: () => void;
  label?: string;
};

/** An icon as wide as a finger. */
export function HeaderButton({ name, type, color, onPress, label }: HeaderButtonProps) {
  return (
    <Icon
      name={name}
      type={type}
      color={color}
      onPress={onPress ?? false}
      accessibilityLabel={label ?? LABELS[name]}
      style={headerButton}
    />
  );
}

/** The place of a glyph in a header, for icons that are no `HeaderButton`. */
export const { headerButton } = StyleSheet.create({
  headerButton: {
    width: TOUCH_TARGET - 4,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

/**
 * Looked up by glyph when a button has no label of its own.
 */
const LABELS: Record<string, string> = { 'arrow-back': 'Back', close: 'Close' };

type HeaderSideProps = {
  side: 'left' | 'right';
  /** Whether its outer end is a `HeaderButton`, whose glyph then stands where others end. */
  endsWithButton?: boolean;
  children: ReactNode;
};

export function HeaderSide({ side, endsWithButton = false, children }: HeaderSideProps) {
  return (
    <View
      style={[
        styles.side,
        side === 'right' && styles.right,
        endsWithButton && (side === 'left' ? styles.pulledLeft : styles.pulledRight),
      ]}
    >
      {children}
    </View>
  );
}

/**
 * What a glyph 24 wide leaves on each side of its button: with a `TOUCH_TARGET` of 44 that would
 * be (44 - 4 - 24) / 2 = 8.
 */
const OUTER_SPACE = (TOUCH_TARGET - 4 - 24) / 2;

const styles = StyleSheet.create({
  side: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  right: { justifyContent: 'flex-end' },
  pulledLeft: { marginLeft: -OUTER_SPACE },
  pulledRight: { marginRight: -OUTER_SPACE },
});
