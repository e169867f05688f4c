import { StyleSheet } from 'react-native';

import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { NotAvailableYet } from '../../components/screen/NotAvailableYet';
import { TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { ChatParticipant } from '../talkState';

/** Plans a meeting with the other one. */
export function MeetingButton(_: { participant?: ChatParticipant }) {
  const title = translate('addAppointment');
  const open = () =>
    NavigationService.navigate({
      stackName: 'CommonModalStack',
      screenName: 'CommonModal',
      params: { title, children: <NotAvailableYet /> },
    });
  return (
    <Touchable hover="disc" aria-label={title} onPress={open} style={styles.button}>
      <Icon type="material-community" name="calendar-outline" color={Palette.BLACK_70} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
