/*
 * Draws a white, floating card with the installation widget of one event over the platform footer.
 * It keeps no state: the event and the optional cancel callback pass straight through to the
 * widget.
 */
import { StyleSheet, View } from 'react-native';

import { PlatformFooter } from '../../components/screen/PlatformFooter';
import { elevation, radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { EventRecord } from '../../content/eventConfigurationState';
import { InstallationWidget } from '../details/InstallationWidget';

type UpdateCardProps = { event: EventRecord; onUpdateCancel?: () => void };

/** The progress of an update, above the name of the platform. */
export function UpdateCard(props: UpdateCardProps) {
  // With a `tabIndex` of -1 the card can take focus from code but is no stop for the Tab key.
  return (
    <View style={styles.card} tabIndex={-1}>
      <InstallationWidget {...props} />
      <PlatformFooter />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: spacing.xl,
    padding: 18,
    borderRadius: radii.l,
    backgroundColor: Palette.WHITE,
    ...elevation.floating,
  },
});
