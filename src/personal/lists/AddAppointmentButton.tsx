/*
 * Draws a round button, held at the bottom right of its parent, that opens the appointment editor
 * with no arguments. A tooltip wraps the button, and its colours come from the theme of the event.
 */
import { StyleSheet, View } from 'react-native';

import { ADD_APPOINTMENT_TOOLTIP } from '../../app/tooltipsState';
import { translate } from '../../app/texts/TranslationService';
import TooltipButton from '../../components/buttons/TooltipButton';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { besideColumn, elevation, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { openAppointmentEditor } from '../../meetings/openAppointmentEditor';

/** Floats over the programme. */
export function AddAppointmentButton() {
  const { colors, dimensions } = useTheme();
  // A theme without a contrast colour gets black. The icon colour is worked out from this same
  // value, so the two stay apart whichever is used.
  const { contrast = Palette.BLACK1 } = colors;
  // The right offset depends on the width from the theme, so it is worked out at each render
  // instead of in the style sheet.
  return (
    <View style={[styles.place, { right: besideColumn(dimensions.width) + spacing.l }]}>
      <TooltipButton
        tooltip={ADD_APPOINTMENT_TOOLTIP}
        tooltipText={translate('tooltipAddAppointment')}
        placement="top"
        highlightBackgroundColor={Palette.WHITE}
      >
        <Touchable
          aria-label={translate('addAppointment')}
          onPress={() => openAppointmentEditor()}
          style={[styles.button, { backgroundColor: contrast }]}
        >
          <Icon
            type="material-community"
            name="calendar-plus"
            color={getBlackOrWhiteCalculated(contrast)}
          />
        </Touchable>
      </TooltipButton>
    </View>
  );
}

/**
 * The radius is half of the side, 28 of 56, which makes the square a circle.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', bottom: spacing.l },
  button: {
    ...elevation.raised,
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
