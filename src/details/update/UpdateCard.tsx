/*
 * Draws a floating card with a spinner and, below it, a touchable line that opens the platform's
 * product page.
 */
import { StyleSheet, Text, View } from 'react-native';

import { MAKER } from '../../app/properties';
import { Touchable } from '../../components/buttons/Touchable';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Icon } from '../../components/icons/Icon';
import { elevation, radii, spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import type { EventRecord } from '../../content/eventConfigurationState';
import { openUrl } from '../../platform/openUrl';

type UpdateCardProps = { event: EventRecord; onUpdateCancel?: () => void };

/** The progress of an update, above the name of the platform. */
export function UpdateCard(_: UpdateCardProps) {
  // The spinner shows that work goes on, not how far it has come. `openUrl` isn't awaited, so its
  // rejection is caught on the spot; a page that can't be opened simply leaves the card as it is.
  return (
    <View style={styles.card}>
      <ActivityIndicator />
      <Touchable
        role="link"
        style={styles.platform}
        onPress={() => void openUrl(MAKER.productPage).catch(() => undefined)}
      >
        <Icon name="zuvo" customIcon size={20} />
        <Text style={styles.text}>
          Event platform is powered by <Text style={styles.address}>{MAKER.productDomain}</Text>
        </Text>
      </Touchable>
    </View>
  );
}

/**
 * In `text` the size and colour stand after the spread so that they override `smallText`.
 * `flexShrink` lets the sentence wrap beside the icon instead of running past the card's edge.
 */
const styles = StyleSheet.create({
  card: {
    gap: spacing.m,
    padding: 18,
    borderRadius: radii.l,
    backgroundColor: Palette.WHITE,
    ...elevation.floating,
  },
  platform: {
    minHeight: TOUCH_TARGET,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
  },
  text: { ...textStyles.smallText, flexShrink: 1, fontSize: 13, color: Palette.BLACK_60 },
  address: { textDecorationLine: 'underline' },
});
