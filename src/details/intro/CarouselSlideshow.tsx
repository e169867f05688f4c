/*
 * Runs a horizontal row of slides in one of two modes: the user swipes, or an interval advances
 * them and ends the show after the last. Both modes pass through leaveFor, which keeps the current
 * index and reports the slide that was left. The end is reached through the interval, the button
 * or a confirmed first question, and reports the slide in view. A second question may follow
 * shortly after.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useInterval } from '../../app/hooks/useInterval';
import { Icon } from '../../components/icons/Icon';
import { getReadableColor } from '../../components/theme/colors';
import { elevation, radii, spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { PageItem, PageParamAlert } from '../../content/schemas';
import { showAlert } from '../../platform/dialogs/dialog';
import { CarouselPage, type SlideFit } from './CarouselPage';
import { usePager } from './usePager';

/**
 * The texts may all be missing, so an alert has to pass isComplete before ask shows it.
 */
export type CarouselAlert = Partial<PageParamAlert> & {
  onConfirm?: () => void;
  onCancel?: () => void;
};

type CarouselSlideshowProps = {
  pages?: PageItem[];
  slideDuration?: number;
  /** The slides advance by themselves instead. */
  swipeDisabled?: boolean;
  hasCloseButton?: boolean;
  hasHomeIcon?: boolean;
  alertOne?: CarouselAlert;
  alertTwo?: CarouselAlert;
  onSlideEnd?: (slide: PageItem | undefined, closedByUser: boolean) => void;
  /** Gets the slide that was left. */
  onSlideChanged?: (index: number) => void;
  imageResizeMode?: SlideFit;
};

/** The last slide, or the screen with it, needs this long to leave. */
const ALERT_DELAY = 500;

/**
 * One missing or empty text is enough to suppress the whole question, as is a false `on`.
 */
const isComplete = (alert?: CarouselAlert): alert is CarouselAlert =>
  !!(alert?.on && alert.title && alert.text && alert.confirm && alert.cancel);

/**
 * Expects an alert that passed isComplete, on which the non-null assertions rest. Confirming runs
 * the alert's own callback first and then afterConfirm; cancelling runs onCancel alone.
 */
function ask(alert: CarouselAlert, afterConfirm?: () => void) {
  const confirm = () => {
    alert.onConfirm?.();
    afterConfirm?.();
  };
  showAlert(alert.title!, alert.text!, [
    { text: alert.cancel!, style: 'cancel', onPress: alert.onCancel },
    { text: alert.confirm!, onPress: confirm },
  ]);
}

/** Full-screen pictures that the user swipes, or that advance by themselves and then end. */
export function CarouselSlideshow(props: CarouselSlideshowProps) {
  const { pages = [], slideDuration = 3000, swipeDisabled = false, alertOne, alertTwo } = props;
  const { onSlideEnd, onSlideChanged } = props;
  const { width } = useTheme().dimensions;
  const [index, setIndex] = useState(0);
  const [hasEnded, setEnded] = useState(false);
  // Holds the same number as index, but can be read at once by timer and scroll callbacks, without
  // waiting for a render. Both are set together in leaveFor.
  const inView = useRef(0);

  const leaveFor = (next: number) => {
    const left = inView.current;
    // Keeps a slide from being reported twice. When advance moves from 0 to 1, it calls
    // leaveFor(1) and then scrolls; once the scroll rests, the pager calls leaveFor(1) again,
    // which stops here.
    if (next === left) return;
    inView.current = next;
    setIndex(next);
    onSlideChanged?.(left);
  };
  const pager = usePager(width, index, leaveFor);

  const end = (closedByUser: boolean) => {
    // Covers later calls, such as a press on the button after the last slide has run out, so
    // onSlideEnd is not repeated.
    if (hasEnded) return;
    setEnded(true);
    // The screen may be gone by then; the question still stands.
    if (isComplete(alertTwo)) setTimeout(() => ask(alertTwo), ALERT_DELAY);
    // The slide is undefined when there are no pages, so receivers must allow for that.
    onSlideEnd?.(pages[inView.current], closedByUser);
  };

  const askFirst = useEffectEvent(() => {
    if (isComplete(alertOne)) ask(alertOne, () => end(false));
  });
  // Asks on mount and again whenever alertOne is a different object, so a parent has to keep that
  // object stable between renders.
  useEffect(() => askFirst(), [alertOne]);

  const advance = () => {
    const next = inView.current + 1;
    // With 3 slides, the tick on slide 2 gives next = 3 and ends the show instead of scrolling. In
    // swipe mode there is no such step: the last slide stays until the button or the first
    // question ends it.
    if (next >= pages.length) return end(false);
    leaveFor(next);
    pager.scrollTo(next);
  };
  // An empty list does not advance; otherwise the first tick would end a carousel whose pages are
  // still loading.
  const advances = swipeDisabled && !hasEnded && pages.length > 0;
  useInterval(advance, advances ? slideDuration : null);

  return (
    <View style={styles.view}>
      <ScrollView
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEnabled={!swipeDisabled}
        ref={pager.view}
        {...pager.handlers}
      >
        {pages.map((page, position) => (
          <CarouselPage key={position} pageInfo={page} resizeMode={props.imageResizeMode} />
        ))}
      </ScrollView>
      {(props.hasCloseButton || props.hasHomeIcon) && (
        <EndButton isHome={!props.hasCloseButton} onPress={() => end(true)} />
      )}
    </View>
  );
}

/**
 * The close button wins when both are requested, since isHome is the negation of hasCloseButton.
 * The top inset keeps the button clear of the status bar or a notch.
 */
function EndButton({ isHome, onPress }: { isHome: boolean; onPress: () => void }) {
  const { top } = useSafeAreaInsets();
  const { contrast } = useTheme().colors;
  return (
    <Icon
      name={isHome ? 'home' : 'close'}
      size={isHome ? 24 : 28}
      color={getReadableColor(contrast)}
      accessibilityLabel={isHome ? 'Home' : 'Close'}
      onPress={onPress}
      style={[styles.button, { top: top + spacing.l }]}
    />
  );
}

const styles = StyleSheet.create({
  view: { flex: 1, backgroundColor: Palette.WHITE },
  button: {
    position: 'absolute',
    right: spacing.l,
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.pill,
    backgroundColor: Palette.WHITE,
    ...elevation.raised,
  },
});
