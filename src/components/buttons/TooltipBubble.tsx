/*
 * Lays an overlay window over the screen with a dimmed backdrop, a round copy of the explained
 * control, an arrow and a text bubble. Everything is placed from the centre of the measured
 * anchor: `circle` puts the copy there, and `placeBubble` moves arrow and bubble away from it by
 * one shared distance. A press on the backdrop or the bubble calls `onClose`; the component holds
 * no open state, so it stays until the caller stops rendering it.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { TAB_BAR_HEIGHT } from '../../app/constants';
import { OverlayWindow } from '../../platform/dialogs/OverlayWindow';
import { MediumText } from '../text/texts';
import { elevation, radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import type { Anchor } from './useAnchor';

export type Placement = 'top' | 'bottom' | 'left' | 'right';

type TooltipBubbleProps = {
  anchor: Anchor;
  tooltipText: string;
  placement?: Placement;
  /**
   * The gap between the edge of the highlight and the arrow's centre.
   */
  childContentSpacing?: number;
  onClose?: () => void;
  isTabBarButton?: boolean;
  highlightBackgroundColor?: string;
  highlightSize?: number;
  children: ReactNode;
};

/**
 * Side of a square turned by 45 degrees. The bubble is drawn after it in the same white and covers
 * one half, which leaves a triangle.
 */
const ARROW = 12;
const WIDTH = 260;

/** The copy may hold a button, which the keyboard would reach in a browser. */
const makeInert = (copy: unknown) =>
  (copy as Partial<HTMLElement> | null)?.setAttribute?.('inert', '');

/** Dims the screen, lifts a copy of the explained control above it and says what it does. */
export function TooltipBubble(props: TooltipBubbleProps) {
  const { anchor, tooltipText, placement = 'top', childContentSpacing = 12, onClose } = props;
  const { dimensions } = useTheme();
  const insets = useSafeAreaInsets();
  // A tab bar button gets no highlight, so its own height stands in for the circle's diameter.
  const size = props.isTabBarButton ? anchor.height : (props.highlightSize ?? 36);
  const middle = { x: anchor.x + anchor.width / 2, y: anchor.y + anchor.height / 2 };
  // From the centre of the control, not its edge: a highlight of 36 and a gap of 12 give 18 + 12 =
  // 30.
  const distance = size / 2 + childContentSpacing;
  const place = placeBubble(placement, middle, distance, dimensions);
  // Only the dimming ends above the tab bar. The layer that catches presses still covers the whole
  // window, so a press on the bar closes the hint too.
  const undimmed = props.isTabBarButton ? TAB_BAR_HEIGHT + insets.bottom : 0;
  return (
    <OverlayWindow label={tooltipText} onRequestClose={() => onClose?.()}>
      <View
        style={StyleSheet.absoluteFill}
        onStartShouldSetResponder={() => true}
        onResponderRelease={onClose}
      >
        <View style={[styles.dim, { bottom: undimmed }]} />
      </View>
      {!props.isTabBarButton && (
        <View
          ref={makeInert}
          aria-hidden
          style={[
            styles.highlight,
            circle(size, middle),
            { backgroundColor: props.highlightBackgroundColor ?? Palette.WHITE },
            size <= 36 && styles.pushed,
          ]}
        >
          {props.children}
        </View>
      )}
      <View style={[styles.arrow, place.arrow]} />
      <Pressable role="button" onPress={onClose} style={[styles.bubble, place.bubble]}>
        <MediumText text={tooltipText} style={styles.text} />
      </Pressable>
    </OverlayWindow>
  );
}

type Point = { x: number; y: number };

/**
 * Centres a circle on a point: size 36 around x 320 gives left 302 and radius 18.
 */
const circle = (size: number, { x, y }: Point): ViewStyle => ({
  width: size,
  height: size,
  borderRadius: size / 2,
  left: x - size / 2,
  top: y - size / 2,
});

function placeBubble(
  placement: Placement,
  { x, y }: Point,
  distance: number,
  { width, height }: { width: number; height: number },
): { bubble: ViewStyle; arrow: ViewStyle } {
  // Narrower than WIDTH on small screens, so that a margin of `spacing.l` remains on both sides.
  const maxWidth = Math.min(WIDTH, width - 2 * spacing.l);
  const arrowAt = (at: Point): ViewStyle => ({ left: at.x - ARROW / 2, top: at.y - ARROW / 2 });
  if (placement === 'left' || placement === 'right') {
    const toLeft = placement === 'left';
    // What is left between the control and the screen edge on that side. At x 320, placed left
    // with distance 30, that is 290 less `spacing.s`. It caps the width, and a short text may take
    // less. The top is y - 22, half the bubble's minimum height of 44, so a bubble of that height
    // is centred on the control and a taller one grows downwards.
    const room = (toLeft ? x : width - x) - distance - spacing.s;
    const side = toLeft ? { right: width - x + distance } : { left: x + distance };
    return {
      bubble: { ...side, top: Math.max(spacing.s, y - 22), maxWidth: Math.min(maxWidth, room) },
      arrow: arrowAt({ x: toLeft ? x - distance : x + distance, y }),
    };
  }
  const above = placement === 'top';
  // Centred on the control, then pushed inside the margins. On a screen 400 wide, a 260 wide
  // bubble for x 380 would start at 250 and run off; it starts at 140 less `spacing.l` instead,
  // while the arrow stays at x.
  const left = Math.min(Math.max(x - maxWidth / 2, spacing.l), width - maxWidth - spacing.l);
  // A bubble above is fixed by its bottom edge, so longer text grows away from the control and its
  // height needn't be known. With height 800, y 700 and distance 30, bottom is 130: the edge lies
  // at 670, where the arrow is centred.
  const side = above ? { bottom: height - y + distance } : { top: y + distance };
  return {
    bubble: { ...side, left, width: maxWidth },
    arrow: arrowAt({ x, y: above ? y - distance : y + distance }),
  };
}

const styles = StyleSheet.create({
  dim: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  highlight: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
  pushed: { paddingTop: 2 },
  arrow: {
    position: 'absolute',
    width: ARROW,
    height: ARROW,
    backgroundColor: Palette.WHITE,
    transform: [{ rotate: '45deg' }],
  },
  bubble: {
    position: 'absolute',
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.s,
    borderRadius: radii.m,
    backgroundColor: Palette.WHITE,
    ...elevation.floating,
  },
  text: { lineHeight: 20 },
});
