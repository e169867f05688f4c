/*
 * Draws a row of touchable segments in one frame and reports the index of the pressed one. It
 * keeps no selection of its own: a press only calls `onSelect`, and the highlight moves once the
 * caller renders again with a new `selectedIndex`. Frame, separators and the fill of the selected
 * segment share the theme's `contrast` colour.
 */
import { View } from 'react-native';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { getBlackOrWhiteCalculated, getReadableColor } from '../theme/colors';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { makeStyles } from '../theme/ThemeProvider';
import { Touchable } from './Touchable';

type ButtonGroupProps = {
  buttons: { iconName?: string; title: string }[];
  /**
   * Counted from zero; left out, the first button shows as selected, and an index outside the
   * list, such as -1, selects none.
   */
  selectedIndex?: number;
  /**
   * Also called when the segment already selected is pressed again.
   */
  onSelect?: (index: number) => void;
  separatedByBorder?: boolean;
};

/** Choices in one frame, one of them taken; the caller keeps which. */
export function ButtonGroup(props: ButtonGroupProps) {
  const { buttons, selectedIndex = 0, onSelect, separatedByBorder } = props;
  const styles = useStyles();
  return (
    <View style={styles.group} role="group">
      {buttons.map(({ iconName, title }, index) => {
        const selected = index === selectedIndex;
        // Read back from the style so that icon and label get the same colour.
        const color = (selected ? styles.selectedTitle : styles.title).color;
        return (
          <Touchable
            key={index}
            onPress={() => onSelect?.(index)}
            aria-pressed={selected}
            hitSlop={HIT_SLOP}
            style={[
              styles.segment,
              selected && styles.selected,
              separatedByBorder && index > 0 && styles.separated,
              index === 0 && styles.first,
              index === buttons.length - 1 && styles.last,
            ]}
          >
            {!!iconName && (
              <Icon type="material-community" name={iconName} size={18} color={color} />
            )}
            <MediumText text={title} style={[styles.label, { color }]} />
          </Touchable>
        );
      })}
    </View>
  );
}

/**
 * Adds 4 above and below the minimum height of 36, so a segment can be touched over 44.
 */
const HIT_SLOP = { top: 4, bottom: 4 };
/**
 * The frame's border is 1 wide, so the corners inside it need a radius smaller by 1 to follow its
 * curve. A single button is both first and last and gets all four.
 */
const INNER_CORNER = radii.s - 1;

const useStyles = makeStyles(({ colors: { contrast = Palette.BLACK1 } }) => ({
  group: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    borderWidth: 1,
    borderColor: contrast,
    borderRadius: radii.s,
  },
  segment: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    minHeight: 36,
    paddingHorizontal: spacing.m,
    backgroundColor: Palette.WHITE,
    flexShrink: 1,
  },
  selected: { backgroundColor: contrast },
  // Clipping the group would cut off what the segments reach beyond it.
  first: { borderTopStartRadius: INNER_CORNER, borderBottomStartRadius: INNER_CORNER },
  last: { borderTopEndRadius: INNER_CORNER, borderBottomEndRadius: INNER_CORNER },
  separated: { borderLeftWidth: 1, borderLeftColor: contrast },
  label: { fontSize: 14, flexShrink: 1, minWidth: 0 },
  title: { color: getReadableColor(contrast) },
  selectedTitle: { color: getBlackOrWhiteCalculated(contrast) },
}));
