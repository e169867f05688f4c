/*
 * Draws the message from the store in a bar above the screens, and takes it out of the store again
 * when its time is over. The store is the one place that says whether something shows: the timer
 * dispatches null, and the bar goes because the selector then returns nothing.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, Text } from 'react-native';
import { useSelector } from 'react-redux';

import { getSnackbarMessage, setSnackbarMessage } from '../app/uiState';
import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useLowerEdge } from '../components/screen/lowerEdge';
import { CONTENT_WIDTH, elevation, radii, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { textStyles } from '../components/theme/textStyles';
import { OverScreens } from '../platform/dialogs/OverScreens';
import { useAnnouncement } from '../platform/screen/useAnnouncement';

const DURATION = 4000;

function Message({ text }: { text: string }) {
  useAnnouncement(text);
  const lowerEdge = useLowerEdge();
  // The initializer makes one animated value for the life of this component; a redraw does not
  // start it over.
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    Animated.timing(progress, { toValue: 1, duration: 180, useNativeDriver: false }).start();
  }, [progress]);
  // Halfway, at 0.5, the bar is half opaque and 12 below its final place.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [24, 0] });
  return (
    <Animated.View
      style={[
        styles.bar,
        { bottom: lowerEdge + spacing.l, opacity: progress, transform: [{ translateY }] },
      ]}
    >
      <Text style={[textStyles.mediumText, styles.text]}>{text}</Text>
    </Animated.View>
  );
}

/** Shows the store's short message for four seconds. */
export function Snackbar() {
  const message = useSelector(getSnackbarMessage);
  const dispatch = useAppDispatch();
  // A new text clears the old timer and gets its full time: one that comes after 3 seconds goes at
  // 7.
  useEffect(() => {
    if (!message) return;
    const timer = setTimeout(() => dispatch(setSnackbarMessage(null)), DURATION);
    return () => clearTimeout(timer);
  }, [message, dispatch]);
  if (!message) return null;
  // The key mounts a new `Message` for each new text, so that it slides in again.
  return (
    <OverScreens>
      <Message key={message} text={message} />
    </OverScreens>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: spacing.l,
    right: spacing.l,
    marginHorizontal: 'auto',
    maxWidth: CONTENT_WIDTH,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.m + 2,
    borderRadius: radii.m,
    backgroundColor: '#323232',
    pointerEvents: 'none',
    ...elevation.floating,
  },
  text: { color: Palette.WHITE },
});
