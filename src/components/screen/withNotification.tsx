/*
 * Wraps a component in a view that can carry a dot at its upper right corner. The store decides
 * about the dot, and the wrapped component gets its props unchanged. Wrap once at module level: a
 * call during a render would make a new component type and mount the icon anew.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import type { WithEventConfiguration } from '../../content/eventConfigurationState';
import { Palette } from '../theme/palette';

/**
 * A plain boolean, so other changes to the configuration do not draw the icon again.
 */
const getNeedsUpdate = ({ eventConfiguration }: WithEventConfiguration) =>
  !!eventConfiguration.update?.needsUpdate;

/** Puts a red dot on a header icon while a newer release of the open event waits. */
export function withNotification<Props extends object>(
  Component: ComponentType<Props>,
  style?: StyleProp<ViewStyle>,
) {
  return function WithNotification(props: Props) {
    const needsUpdate = useSelector(getNeedsUpdate);
    return (
      <View style={[styles.wrapper, style]}>
        <Component {...props} />
        {needsUpdate && <View style={styles.dot} />}
      </View>
    );
  };
}

const styles = StyleSheet.create({
  wrapper: { marginLeft: 12, alignItems: 'flex-end' },
  dot: {
    position: 'absolute',
    top: -4,
    right: -4,
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 2,
    borderColor: Palette.WHITE,
    backgroundColor: Palette.RED,
    pointerEvents: 'none',
  },
});
