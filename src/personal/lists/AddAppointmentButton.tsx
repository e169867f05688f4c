import { StyleSheet } from 'react-native';

import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { NotAvailableYet } from '../../components/screen/NotAvailableYet';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { elevation, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';

const openEditor = () =>
  NavigationService.navigate({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    params: { title: translate('addAppointment'), children: <NotAvailableYet /> },
  });

/** Floats over the programme. */
export function AddAppointmentButton() {
  const { contrast = Palette.BLACK1 } = useTheme().colors;
  return (
    <Touchable
      aria-label={translate('addAppointment')}
      onPress={openEditor}
      style={[styles.button, { backgroundColor: contrast }]}
    >
      <Icon
        type="material-community"
        name="calendar-plus"
        color={getBlackOrWhiteCalculated(contrast)}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    ...elevation.raised,
    position: 'absolute',
    right: spacing.l,
    bottom: spacing.l,
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
