/*
 * Draws an icon that, when pressed, measures where it sits and shows a list of actions in an
 * overlay window near that spot. The menu needs two things at once: the open flag and an anchor
 * from `useAnchor`. A press outside, a close request from the window or a choice clears the flag.
 * A choice runs the item's own action at once and tells the caller's `onPress` half a second later
 * through `useDelayed`.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { OverlayWindow } from '../../platform/dialogs/OverlayWindow';
import { Icon } from '../icons/Icon';
import { Image } from '../images/Image';
import type { PictureSource } from '../images/imageSource';
import { MediumText } from '../text/texts';
import { elevation, radii, spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { Touchable } from './Touchable';
import { useAnchor } from './useAnchor';

/**
 * The label doubles as the React key, so the items of one menu need different labels.
 */
type Item = { label: string; icon: PictureSource; onPress: () => void };

type IconWithDropdownProps = {
  icon: string;
  iconType?: string;
  items?: Item[];
  color?: string;
  containerStyle?: StyleProp<ViewStyle>;
  onPress?: (item: Item) => void;
};

/** An icon that opens a menu of actions below itself. */
export function IconWithDropdown(props: IconWithDropdownProps) {
  const { icon, iconType, items = [], color = Palette.BLACK_87 } = props;
  const { ref, anchor, measure } = useAnchor();
  const { dimensions } = useTheme();
  const [open, setOpen] = useState(false);
  const report = useDelayed((item: Item) => props.onPress?.(item));
  // Closing comes first, then the item's own action; the caller's `onPress` hears of the same item
  // last, after the delay.
  const choose = (item: Item) => {
    setOpen(false);
    item.onPress();
    report(item);
  };
  // Only opens. The icon is measured on every press because it may have moved since the last one,
  // for instance by scrolling.
  const toggle = () => {
    measure();
    setOpen(true);
  };
  // The lowest top edge at which all rows still fit, counting one TOUCH_TARGET per item. An icon
  // near the bottom edge therefore gets its menu moved up instead of cut off.
  const lowest = dimensions.height - items.length * TOUCH_TARGET - spacing.xxl;
  return (
    <View ref={ref} style={props.containerStyle} collapsable={false}>
      <Icon name={icon} type={iconType || undefined} color={color} onPress={toggle} hitSlopRight />
      {open && anchor && (
        <OverlayWindow onRequestClose={() => setOpen(false)} label={icon}>
          <View
            style={StyleSheet.absoluteFill}
            onStartShouldSetResponder={() => true}
            onResponderRelease={() => setOpen(false)}
          />
          <View style={[styles.menu, { top: Math.min(anchor.y + spacing.xl, lowest) }]}>
            {items.map((item) => (
              <Touchable key={item.label} onPress={() => choose(item)} style={styles.item}>
                <Image source={item.icon} style={styles.picture} tintColor={Palette.BLACK_87} />
                <MediumText text={item.label} />
              </Touchable>
            ))}
          </View>
        </OverlayWindow>
      )}
    </View>
  );
}

/** Callers may open a screen: the menu has to be gone by then. */
function useDelayed<T>(call: (value: T) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Unmounting within the 500 ms drops the pending call, so a caller that is gone isn't told.
  useEffect(() => () => clearTimeout(timer.current), []);
  return (value: T) => {
    timer.current = setTimeout(call, 500, value);
  };
}

const styles = StyleSheet.create({
  menu: {
    position: 'absolute',
    right: spacing.l,
    minWidth: 148,
    paddingVertical: spacing.s,
    backgroundColor: Palette.WHITE,
    borderRadius: radii.m,
    ...elevation.floating,
  },
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    minHeight: TOUCH_TARGET,
    paddingHorizontal: spacing.l,
  },
  picture: { width: 20, height: 20 },
});
