/*
 * Shows the latest achievement result as a card that slides up from the lower edge, stays a while
 * and slides out again. The result comes from the store but counts only while no snackbar message
 * is set and useTurn grants the turn; otherwise it is treated as null and nothing is drawn. Both
 * the end of the slide and a swipe down dispatch hideGamificationNotification, so the store, not
 * the component, decides when the card is over.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View, type GestureResponderEvent } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useTurn } from '../app/turns/useTurn';
import { getSnackbarMessage } from '../app/uiState';
import { Icon } from '../components/icons/Icon';
import { useLowerEdge } from '../components/screen/lowerEdge';
import { LargeText, SmallText } from '../components/text/texts';
import { getBlackOrWhiteCalculated } from '../components/theme/colors';
import { CONTENT_WIDTH, elevation, radii, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { useTheme } from '../components/theme/ThemeProvider';
import { OverScreens } from '../platform/dialogs/OverScreens';
import { useIsSettled } from '../platform/dialogs/useIsSettled';
import { useAnnouncement } from '../platform/screen/useAnnouncement';
import {
  getAchievementNotification,
  hideGamificationNotification,
  type AchievementTrackResult,
} from './gamificationState';
import { AchievementProgressBar } from './AchievementProgressBar';

const SLIDE = 300;
/**
 * Counted from the end of the slide in, so an undisturbed card takes 300 + 3000 + 300 = 3600 ms in
 * all.
 */
const SHOWN = 3000;
const OUT_OF_SIGHT = 300;
/**
 * In the points of pageY, the distance a finger must exceed.
 */
const SWIPE = 20;

/** Slides in for each result, waits and slides out. */
function useSlide(result: AchievementTrackResult | null) {
  const dispatch = useAppDispatch();
  const [offset] = useState(() => new Animated.Value(OUT_OF_SIGHT));
  useEffect(() => {
    if (!result) {
      // Puts the card back below its place, so the next result starts its slide from there and not
      // from where the last one stopped.
      offset.setValue(OUT_OF_SIGHT);
      return;
    }
    // An animation that is stopped reports finished as false, and then next is not called. Without
    // this check, stopping a slide in the cleanup would still start the timer or hide the result
    // that has just arrived.
    const slide = (toValue: number, next: () => void) =>
      Animated.timing(offset, { toValue, duration: SLIDE, useNativeDriver: false }).start(
        ({ finished }) => finished && next(),
      );
    let wait: ReturnType<typeof setTimeout>;
    slide(0, () => {
      const hide = () => slide(OUT_OF_SIGHT, () => dispatch(hideGamificationNotification()));
      wait = setTimeout(hide, SHOWN);
    });
    // Runs when the result changes or the component goes away. The timer may not be set yet if the
    // slide in was still under way; clearTimeout ignores undefined.
    return () => {
      clearTimeout(wait);
      offset.stopAnimation();
    };
  }, [result, offset, dispatch]);
  return offset;
}

/** Ends when a finger pulls it down. */
function useSwipeDown(onSwipe: () => void) {
  // Kept in a ref because the start of a touch must outlast renders but need not cause one.
  const start = useRef(0);
  return {
    onStartShouldSetResponder: () => true,
    onResponderGrant: ({ nativeEvent }: GestureResponderEvent) => {
      start.current = nativeEvent.pageY;
    },
    onResponderRelease: ({ nativeEvent }: GestureResponderEvent) => {
      // Judged on release, by the distance down only: from 500 to 521 is 21 and ends the card, 520
      // does not, and a pull upwards gives a negative number.
      if (nativeEvent.pageY - start.current > SWIPE) onSwipe();
    },
  };
}

/** What the member has just begun or reached, for three seconds over every screen. */
export function AchievementNotification() {
  const reached = useSelector(getAchievementNotification);
  // A short message comes first: both have the same place.
  const isPlaceFree = !useSelector(getSnackbarMessage);
  // If a snackbar message arrives while the card is up, this turns null and the card goes. The
  // same result, if still stored, later slides in anew and gets its full time.
  const result = useTurn('achievement', isPlaceFree && reached) ? reached : null;
  const dispatch = useAppDispatch();
  const offset = useSlide(result);
  useAnnouncement(result?.notification?.title);
  const touches = useSwipeDown(() => dispatch(hideGamificationNotification()));
  // Until useIsSettled agrees, touches pass through the card to the screen below.
  const pointerEvents = useIsSettled(!!result) ? 'auto' : 'none';
  const lowerEdge = useLowerEdge();
  // Must stay below the hooks, which have to run in the same order on each render, with or without
  // a result.
  if (!result) return null;
  return (
    <OverScreens>
      <Animated.View
        {...touches}
        style={[
          styles.card,
          { bottom: lowerEdge + spacing.s, pointerEvents, transform: [{ translateY: offset }] },
        ]}
      >
        <Content {...result} />
      </Animated.View>
    </OverScreens>
  );
}

function Content({ achievement, notification }: AchievementTrackResult) {
  // The theme may lack a contrast colour; black then serves for both the badge and the filled part
  // of the bar, and the icon's colour is worked out from the same value.
  const { contrast = Palette.BLACK1 } = useTheme().colors;
  return (
    <>
      <View style={[styles.badge, { backgroundColor: contrast }]}>
        <Icon
          name={achievement?.icon ?? ''}
          size={28}
          color={getBlackOrWhiteCalculated(contrast)}
        />
      </View>
      <View style={styles.texts}>
        <LargeText text={notification?.title} numberOfLines={1} style={styles.title} />
        <SmallText text={notification?.subtitle} numberOfLines={2} withOpacity />
        <View style={styles.progress}>
          <AchievementProgressBar
            precentage={notification?.percentage ?? 0}
            barColor="#dde1e5"
            progressColor={contrast}
            className={styles.bar}
          />
          <SmallText text={notification?.level} />
        </View>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    left: spacing.s,
    right: spacing.s,
    marginHorizontal: 'auto',
    maxWidth: CONTENT_WIDTH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.l,
    padding: spacing.l,
    borderRadius: radii.l,
    backgroundColor: Palette.WHITE,
    ...elevation.floating,
  },
  badge: {
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1, gap: 2 },
  title: { fontWeight: '500' },
  bar: { flex: 1 },
  progress: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, marginTop: spacing.xs },
});
