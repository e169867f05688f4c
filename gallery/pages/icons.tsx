/*
 * Shows icons from each font, the app's own drawings, icons that can be pressed and the spinner.
 * Nothing here holds state; every example is a function that returns fixed elements.
 */
import { StyleSheet, View } from 'react-native';
import { ActivityIndicator } from '../../src/components/icons/ActivityIndicator';
import { Icon } from '../../src/components/icons/Icon';
import type { Examples } from '../examples';

/**
 * Gives the icons a press handler, so that they are drawn as pressable, without any effect.
 */
const pressed = () => undefined;

/**
 * The first icon names no type and so relies on Icon's default; the others choose their font by
 * type, and a name has to exist in that font. The own icons use their name as key, so a name may
 * be listed only once.
 */
export const icons: Examples = {
  'Icon fonts': () => (
    <View style={styles.row}>
      <Icon name="event_seat" />
      <Icon name="account-settings" type="material-community" />
      <Icon name="bookmark-outline" type="material-community" color="#0b7a75" />
      <Icon name="star" type="font-awesome" />
      <Icon name="wifi" type="feather" />
      <Icon name="chatbubble-outline" type="ionicons" />
    </View>
  ),
  'Own icons': () => (
    <View style={styles.row}>
      {[
        'zuvo',
        'check-in',
        'check-in-outline',
        'id-badge-outline',
        'delete-forever',
        'play-arrow',
        'twitter-x',
      ].map((name) => (
        <Icon key={name} customIcon name={name} />
      ))}
    </View>
  ),
  // The last icon has a handler and is disabled as well, to show that state beside the working
  // ones.
  Pressable: () => (
    <View style={styles.row}>
      <Icon name="search" onPress={pressed} hitSlopDefault />
      <Icon name="close" onPress={pressed} hitSlopDefault accessibilityLabel="Close" />
      <Icon name="check" onPress={pressed} disabled hitSlopDefault />
    </View>
  ),
  Spinner: () => <ActivityIndicator />,
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 24, alignItems: 'center', flexWrap: 'wrap' },
});
