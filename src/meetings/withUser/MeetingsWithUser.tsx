/*
 * Shows a list of meetings as cards, the first one alone until the rest are asked for. A card
 * leads to the meeting's details, and a virtual meeting also gets a button that either cancels it
 * or enters its room, depending on the status. No copy of the meetings is kept here: after a
 * cancellation the callback, handed down from the list to the button, tells the owner, and the
 * card goes only when the owner passes a new list.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OBJECT_KIND } from '../../app/constants';
import { useEventClock } from '../../app/dates/getEventClock';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton, type DefaultButtonProps } from '../../components/buttons/DefaultButton';
import { Card } from '../../components/cards/Card';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { deleteAppointment } from '../appointmentActions';
import type { AppointmentDetails } from '../details/appointmentDetails';
import { enterMeetingRoom } from '../details/enterMeetingRoom';
import { APPOINTMENT_PARTICIPANT_STATUS } from '../participantStatus';

type MeetingsWithUserProps = { meetings: AppointmentDetails[]; onCancelled: () => void };

/** The next meeting; the others on request. */
export function MeetingsWithUser({ meetings, onCancelled }: MeetingsWithUserProps) {
  const [isOpen, setIsOpen] = useState(false);
  // Three meetings give 2: one card and "Show 2 more meetings". One meeting gives 0 and an empty
  // list -1, and the check for more than 0 leaves the button out for both.
  const others = meetings.length - 1;
  const title = isOpen ? 'Hide meetings' : `Show ${others} more meetings`;
  // Nothing here sorts: which meeting stays visible while the list is closed depends on the order
  // the owner passes.
  return (
    <View style={styles.list}>
      {(isOpen ? meetings : meetings.slice(0, 1)).map((meeting) => (
        <MeetingCard key={meeting.id} meeting={meeting} onCancelled={onCancelled} />
      ))}
      {others > 0 && <Choice title={title} onPress={() => setIsOpen(!isOpen)} />}
    </View>
  );
}

type MeetingCardProps = { meeting: AppointmentDetails; onCancelled: () => void };

function MeetingCard({ meeting, onCancelled }: MeetingCardProps) {
  const { title, location } = meeting;
  const clock = useEventClock();
  // The kind comes after the spread, so it wins over one that the meeting may bring along.
  const times = { ...meeting, kind: OBJECT_KIND.APPOINTMENT };
  const open = () =>
    NavigationService.navigate({
      stackName: 'PersonalScreenStack',
      screenName: 'AppointmentDetails',
      params: { appointment: meeting },
    });
  // The day is written for the start only: 14:00 to 15:00 on 5 May reads "05 May - 14:00 - 15:00".
  return (
    <Card
      disableMinHeight
      title={title ?? ''}
      subtitle={`${clock.textOf(times, 'DD MMMM - HH:mm')} - ${clock.textOf(times, 'HH:mm', 'end')}`}
      description={location ?? undefined}
      onCardPress={open}
    >
      <View style={styles.buttons}>
        {meeting.isVirtual && <RoomButton meeting={meeting} onCancelled={onCancelled} />}
        <Choice title={translate('meetingViewDetailsButton')} onPress={open} />
      </View>
    </Card>
  );
}

/** Nobody waits in the room for an answer: until it comes, the meeting can be called off. */
function RoomButton({ meeting, onCancelled }: MeetingCardProps) {
  const dispatch = useAppDispatch();
  const { id, pravikId, status } = meeting;
  const cancel = async () => {
    // The owner is told only after the deletion has resolved, so that a list read again in the
    // callback does not run ahead of it. If the deletion rejects, the callback is not called.
    await dispatch(deleteAppointment({ id: id!, pravikId }));
    onCancelled();
  };
  // Only a waiting answer offers cancelling. Any other status, a missing one included, offers the
  // room.
  return status === APPOINTMENT_PARTICIPANT_STATUS.WAITING ? (
    <Choice
      title={translate('profileConversationCancelMeetingButton')}
      onPress={() => void cancel()}
    />
  ) : (
    <Choice
      isMain
      title={translate('profileConversationGoToMeetingButton')}
      onPress={() => void enterMeetingRoom(meeting)}
    />
  );
}

type ChoiceProps = Pick<DefaultButtonProps, 'title' | 'onPress'> & { isMain?: boolean };

/**
 * isMain is taken out so that it is not passed on to the button. It only picks the colour: grey
 * without it, and no tint of its own with it.
 */
const Choice = ({ isMain, ...button }: ChoiceProps) => (
  <DefaultButton
    {...button}
    filled
    noBorder
    tintColor={isMain ? undefined : Palette.GRAY0}
    disableContainerDefaultStyle
    containerStyle={styles.button}
  />
);

/**
 * In a card's row flexGrow lets a single button fill the width, and two buttons share what is left
 * over.
 */
const styles = StyleSheet.create({
  list: { gap: spacing.s },
  buttons: { flexDirection: 'row', gap: spacing.s, marginTop: spacing.s },
  button: { flexGrow: 1 },
});
