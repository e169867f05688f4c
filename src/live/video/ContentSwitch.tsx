/*
 * Draws a pair of icons inside a one-time tooltip and tells the parent which content is wanted.
 * The choice itself lives with the parent: a press reports a value through `onSwitch`, and the
 * colours change only when `slidesInFront` comes back changed.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { Icon } from '../../components/icons/Icon';
import { getReadableColor } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { TooltipSwitchContent } from './TooltipSwitchContent';

type ContentSwitchProps = {
  slidesInFront: boolean;
  /**
   * Gets the wanted state, not a toggle: pressing the icon that is already chosen reports the same
   * value again, so handlers must bear repeats.
   */
  onSwitch: (slidesInFront: boolean) => void;
};

/** Two icons, of which one brings the slides to the front, and the other the speaker. */
export function ContentSwitch({ slidesInFront, onSwitch }: ContentSwitchProps) {
  // The colour of the chosen icon comes from the theme's contrast colour, judged against white;
  // the other icon is always `BLACK_87`.
  const chosen = getReadableColor(useTheme().colors.contrast, Palette.WHITE);
  return (
    <TooltipSwitchContent>
      <View style={styles.icons}>
        <Icon
          name="insert-chart"
          color={slidesInFront ? chosen : Palette.BLACK_87}
          accessibilityLabel={translate('virtualRoomSwitchToSlidesButtonTitle')}
          onPress={() => onSwitch(true)}
        />
        <Icon
          name="account"
          type="material-community"
          color={slidesInFront ? Palette.BLACK_87 : chosen}
          accessibilityLabel={translate('virtualRoomSwitchToVideoButtonTitle')}
          onPress={() => onSwitch(false)}
        />
      </View>
    </TooltipSwitchContent>
  );
}

const styles = StyleSheet.create({ icons: { flexDirection: 'row', gap: spacing.m } });
