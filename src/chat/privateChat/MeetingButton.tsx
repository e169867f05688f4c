/*
 * Draws a calendar icon that opens the appointment editor for the given participant. The icon
 * shows no words, so the translated label is what a screen reader has to say.
 */
import { StyleSheet } from 'react-native';

import { featureCalls } from '../../app/featureCalls';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { ChatParticipant } from '../talkState';

/** Plans a meeting with the other one. */
export const MeetingButton = ({ participant }: { participant: ChatParticipant }) => (
  <Touchable
    hover="disc"
    aria-label={translate('addAppointment')}
    onPress={() => void featureCalls.openAppointmentEditor({ participant })}
    style={styles.button}
  >
    <Icon type="material-community" name="calendar-outline" color={Palette.BLACK_70} />
  </Touchable>
);

/**
 * The pressable square is as large as TOUCH_TARGET whatever the size of the icon, which stands in
 * its middle.
 */
const styles = StyleSheet.create({
  button: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
