/*
 * Draws a banner that slides in from above the upper edge, over an invisible area that fills the
 * screen and hides it when pressed. Visibility belongs to the parent: a tap, a swipe up or a touch
 * beside the banner only calls `onPress` or `onHide`, and the parent then changes `isVisible`. As
 * the parent may drop the content at that same moment, the last content is kept here for the way
 * out.
 */
import { useState } from 'react';
import { Animated, PanResponder, Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touchable } from '../../components/buttons/Touchable';
import { Image } from '../../components/images/Image';
import { LargeText } from '../../components/text/texts';
import { CONTENT_WIDTH, elevation, radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { FONT_FAMILY_CABIN_MEDIUM } from '../../components/theme/textStyles';
import { OverScreens } from '../../platform/dialogs/OverScreens';
import { useIsSettled } from '../../platform/dialogs/useIsSettled';
import { useTransition } from '../../platform/dialogs/useTransition';

type Content = { iconUrl?: string; message?: { subject?: string }; showIcon?: boolean };

type NotificationInAppProps = Content & {
  isVisible?: boolean;
  /** After a swipe up, or a touch beside the banner. */
  onHide?: () => void;
  onPress?: () => void;
};

/**
 * The distance in points that a swipe must exceed to hide the banner. A quarter of it is enough to
 * claim the gesture.
 */
const SWIPE = 20;

/** Taps belong to the banner's button, upward swipes to the banner. */
const useSwipeUp = (onHide?: () => void) =>
  PanResponder.create({
    // Upward movement is negative. Beyond -5 the gesture is taken from the button, so a swipe does
    // not also count as a tap, while a slightly shaky tap still reaches the button.
    onMoveShouldSetPanResponder: (_, { dy }) => dy < -SWIPE / 4,
    // Let go at -12, the banner stays; at -21 it is hidden.
    onPanResponderRelease: (_, { dy }) => void (dy < -SWIPE && onHide?.()),
  }).panHandlers;

/** Slides out with what it last said. */
function useLastContent({ isVisible, iconUrl, message, showIcon }: NotificationInAppProps) {
  const [last, setLast] = useState<Content>({});
  const isNew = last.message !== message || last.iconUrl !== iconUrl || last.showIcon !== showIcon;
  // Setting state while rendering makes React render again at once with the same props. The
  // comparison then finds nothing new, which ends it. While hidden, nothing is copied, so emptied
  // props do not blank the banner as it leaves.
  if (isVisible && isNew) setLast({ iconUrl, message, showIcon });
  return last;
}

/** A short message at the upper edge, above every screen, that stays until it is answered. */
export function NotificationInApp(props: NotificationInAppProps) {
  const { isVisible = false, onHide, onPress } = props;
  const { iconUrl, message, showIcon } = useLastContent(props);
  const { shown, progress } = useTransition(isVisible);
  const { top } = useSafeAreaInsets();
  const swipeUp = useSwipeUp(onHide);
  // Until the change of visibility has settled, neither the banner nor the area beside it takes
  // touches.
  const pointerEvents = useIsSettled(isVisible) ? 'auto' : 'none';
  // Has to come after all the hooks, whose number and order must be the same in every render.
  if (!shown) return null;
  // With a `top` of 40 the banner starts 200 above its place and ends in it. The inset is added so
  // that it starts further up where the safe area is larger.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [-160 - top, 0] });
  return (
    <OverScreens>
      <Pressable
        // Not before the tap has ended: in browsers its end would press what lies below.
        onPress={onHide}
        focusable={false}
        aria-hidden
        style={[StyleSheet.absoluteFill, styles.beside, { pointerEvents }]}
      />
      <Animated.View
        {...swipeUp}
        role="alert"
        style={[
          styles.banner,
          { top: top + spacing.s, pointerEvents, transform: [{ translateY }] },
        ]}
      >
        <Touchable style={styles.row} pressedOpacity={1} onPress={onPress}>
          {showIcon && !!iconUrl && <Image source={{ uri: iconUrl }} style={styles.icon} />}
          <LargeText text={message?.subject} style={styles.text} numberOfLines={4} />
        </Touchable>
      </Animated.View>
    </OverScreens>
  );
}

/**
 * Between its side distances the banner fills a narrow screen. On a wide one `maxWidth` limits it,
 * and the automatic margins centre it.
 */
const styles = StyleSheet.create({
  beside: { cursor: 'auto' },
  banner: {
    position: 'absolute',
    left: 17,
    right: 17,
    marginHorizontal: 'auto',
    maxWidth: CONTENT_WIDTH,
    borderRadius: radii.l,
    backgroundColor: Palette.WHITE,
    ...elevation.floating,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, padding: spacing.l },
  icon: { width: 60, height: 60, borderRadius: radii.m },
  text: { flex: 1, fontFamily: FONT_FAMILY_CABIN_MEDIUM },
});
