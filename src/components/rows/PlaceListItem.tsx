/*
 * Shows a marker icon and the name of the room where something takes place. Only the name can be
 * pressed; it opens the floor plan with that room selected. The plan's page is looked up at the
 * press, not while drawing.
 */
import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { featureCalls } from '../../app/featureCalls';
import { getPageWithKind } from '../../content/queries/pages';
import { Touchable } from '../buttons/Touchable';
import { Icon, type IconProps } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { HIT_SLOP, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

type Room = { id: string; name?: string | null };

type PlaceListItemProps = Omit<ViewProps, 'style'> & {
  item: { room?: Room | null };
  alignSelf?: ViewStyle['alignSelf'];
  containerStyle?: ViewProps['style'];
  iconProps?: Partial<IconProps>;
};

/** The room of an object; its name opens the floor plan there. */
export function PlaceListItem(props: PlaceListItemProps) {
  // Callers can override in steps: `iconProps` come after the icon's defaults, and
  // `containerStyle` after the row's own style and `alignSelf`. Other view props go to the outer
  // view.
  const { item, alignSelf = 'center', containerStyle, iconProps, ...others } = props;
  const { primary } = useTheme().colors;
  const { room } = item;
  // A room with an id but no name draws nothing, since there would be no text to press.
  if (!room?.name) return null;
  return (
    <View {...others} style={[styles.row, { alignSelf }, containerStyle]}>
      <Icon
        type="material-community"
        name="map-marker-outline"
        color={Palette.BLACK_87}
        {...iconProps}
      />
      <Touchable
        role="link"
        hover="line"
        onPress={() => void openFloorPlan(room)}
        hitSlop={HIT_SLOP}
        style={styles.name}
      >
        <MediumText text={room.name} style={{ color: getReadableColor(primary) }} />
      </Touchable>
    </View>
  );
}

async function openFloorPlan({ id }: Room) {
  // A failed lookup is treated like a missing page: both navigate to the name `floorplan`, so the
  // press still leads somewhere.
  const page = await getPageWithKind('floorplan').catch(() => null);
  await featureCalls.navigateToScreen({
    screenName: page?.name ?? 'floorplan',
    otherProps: { initialSelectedPlaceId: id },
  });
}

/**
 * The row may not outgrow its parent, and the name is what gives way, so a long one does not push
 * the icon out.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s, maxWidth: '100%' },
  name: { flexShrink: 1 },
});
