/*
 * Wraps a screen in an error boundary and a box that also sets the status bar. Frame reads the app
 * colours, the current event and whether that event is being installed, and derives the bar's
 * colour from them. The dark or light content of the bar follows from that colour.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { getAppColors, getCurrentEvent } from '../../app/selectors';
import type { WithEventConfiguration } from '../../content/eventConfigurationState';
import {
  getInstallation,
  type WithInstallations,
} from '../../content/installing/installationsState';
import { ScreenBox } from '../../platform/screen/ScreenBox';
import { SystemBar } from '../../platform/screen/SystemBar';
import { isDark } from '../theme/colorMath';
import { Palette } from '../theme/palette';
import { ErrorBoundary } from './ErrorBoundary';

type ContainerProps = {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Of the status bar; without it the colour follows the open event. */
  navBarColor?: string;
  /** Without it the white card of the navigator shows. */
  backgroundColor?: string;
};

/** Frames every screen: a failure inside stays inside, and the status bar fits. */
export const Container = memo(function ContainerWrapped(props: ContainerProps) {
  // Frame stands inside the boundary, so a failure in its own selectors is caught as well as one
  // in the children.
  return (
    <ErrorBoundary>
      <Frame {...props} />
    </ErrorBoundary>
  );
});

/**
 * Reduced to a boolean, so that a changing installation draws the frame again only when it begins
 * or ends.
 */
const getIsUpdating = (state: WithEventConfiguration & WithInstallations) =>
  !!getInstallation(state, getCurrentEvent(state).id);

function Frame({ children, style, navBarColor, backgroundColor }: ContainerProps) {
  const colors = useSelector(getAppColors);
  const event = useSelector(getCurrentEvent);
  const isUpdating = useSelector(getIsUpdating);
  const openColor = isUpdating ? Palette.WHITE : colors.primary;
  // The caller's colour comes first. With an open event it is the primary colour, or white during
  // an installation; without one it is multiAppBar. An empty result at any step ends in white.
  const barColor = navBarColor || (event.id ? openColor : colors.multiAppBar) || Palette.WHITE;
  return (
    <ScreenBox style={[styles.fill, !!backgroundColor && { backgroundColor }, style]}>
      <SystemBar color={barColor} hasDarkContent={!isDark(barColor)} />
      {children}
    </ScreenBox>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
