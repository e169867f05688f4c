/*
 * Draws a home button that shows only while the current event has `legacyMenu` set. The name of
 * the surrounding route decides the rest: on the home screen itself nothing is drawn, and on a few
 * listed screens the icon turns dark instead of taking the usual header tint.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { useContext } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { NavigationService } from '../../app/NavigationService';
import { getCurrentEvent } from '../../app/selectors';
import { Icon } from '../icons/Icon';
import { getHeaderTintColor } from '../theme/colors';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

type LegacyHomeIconProps = { hitSlopDefault?: boolean; hitSlopRight?: boolean };

const HOME = 'LegacyHome';
const WHITE_HEADERS = [
  'CommonModal',
  'Personal',
  'AuthMainScreen',
  'AuthPrivacyPolicy',
  'Profile',
  'UserSettings',
  'AboutThisApp',
];

/** The way back to the home of events that still use the old menu. */
export function LegacyHomeIcon({ hitSlopDefault, hitSlopRight }: LegacyHomeIconProps) {
  const { legacyMenu } = useSelector(getCurrentEvent);
  // Reading the context directly gives undefined outside a screen, where `useRoute` would throw.
  // The name then becomes '', which is neither HOME nor in WHITE_HEADERS, so the icon still shows,
  // in the header tint.
  const route = useContext(NavigationRouteContext)?.name ?? '';
  if (!legacyMenu || route === HOME) return null;
  return (
    <Icon
      type="material-community"
      name="home"
      color={WHITE_HEADERS.includes(route) ? Palette.BLACK_87 : getHeaderTintColor()}
      onPress={() => NavigationService.navigate({ screenName: HOME })}
      hitSlopDefault={hitSlopDefault}
      hitSlopRight={hitSlopRight}
      accessibilityLabel="Home"
      style={styles.icon}
    />
  );
}

const styles = StyleSheet.create({ icon: { marginLeft: spacing.m } });
