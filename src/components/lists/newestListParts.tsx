/*
 * Small stateless parts for a list of messages: a distance, a row that shows loading and a round
 * button that leaves its action to the caller.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { ActivityIndicator } from '../icons/ActivityIndicator';
import { Icon } from '../icons/Icon';
import { elevation, spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';

/** From here on the way back to the newest entry gets a button. */
export const FAR_AWAY = 400;

/**
 * The fixed height gives the row the same size whatever the indicator measures.
 */
export const LoadingOlder = () => (
  <View style={styles.loading}>
    <ActivityIndicator />
  </View>
);

/**
 * Lies over its parent's lower right corner and takes no room in the layout. The label names it
 * for screen readers, as it shows only an icon.
 */
export const NewestButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable onPress={onPress} aria-label="Newest messages" style={styles.newest}>
    <Icon name="keyboard-arrow-down" size={28} color={Palette.BLACK_70} />
  </Touchable>
);

const styles = StyleSheet.create({
  loading: { height: 48 },
  newest: {
    position: 'absolute',
    right: spacing.l,
    bottom: spacing.m,
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    borderRadius: TOUCH_TARGET / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.WHITE,
    ...elevation.raised,
  },
});
