/*
 * Draws the meeting that a chat notice carries as a card and decides what a tap on it does. The
 * button and the card body run the same `open`, which either explains in a snackbar why nothing
 * opens or goes to the details with the whole notice as parameter.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { NavigationService } from '../../app/NavigationService';
import { getIsEventLevel } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { Card } from '../../components/cards/Card';
import { APPOINTMENT_STATE, getNoticeState } from '../appointmentNotice';
import type { ShownNotice } from '../messageSelectors';

type AppointmentCardProps = { appointment: ShownNotice; containerStyle?: StyleProp<ViewStyle> };

/** The meeting of a notice; who is invited answers from here. */
export function AppointmentCard({ appointment, containerStyle }: AppointmentCardProps) {
  const isEventLevel = useSelector(getIsEventLevel);
  const dispatch = useAppDispatch();
  // An unreadable `start` has the time NaN; the card then gets no `timedItem`, but keeps its title
  // and subtitle. Without a location the subtitle is the duration alone, with no dash.
  const { title, duration, location, start, needsResponse, eventName } = appointment;
  const tell = (text: string) => dispatch(setSnackbarMessage(text));
  const open = () => {
    // The order counts: outside the event level even a deleted meeting gets the hint that names
    // its event, as its state is looked at only afterwards.
    if (!isEventLevel) {
      const event = [{ key: '__event', value: eventName }];
      return tell(translate('chatAppointmentOpenEvent', undefined, event));
    }
    if (getNoticeState(appointment) === APPOINTMENT_STATE.DELETED) {
      return tell(translate('chatAppointmentDeleted'));
    }
    NavigationService.navigate({
      stackName: 'PersonalScreenStack',
      screenName: 'AppointmentDetails',
      params: { appointment },
    });
  };
  return (
    <Card
      title={title}
      titleNumberOfLines={2}
      subtitle={[duration, location].filter(Boolean).join(' - ')}
      subtitleNumberOfLines={1}
      timedItem={Number.isNaN(start.getTime()) ? undefined : appointment}
      submit={needsResponse}
      submitLabel={translate('appointmentRespond')}
      onPress={open}
      onCardPress={open}
      containerStyle={containerStyle}
    />
  );
}
