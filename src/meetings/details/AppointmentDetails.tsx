/*
 * Shows one meeting and lets the invited user answer it. `useAppointment` turns the route's
 * parameters into the meeting and its loading state, and the header icons, the live session and
 * the sections below all read that one object. An answer goes through `useAnswer`, which is handed
 * `setAppointment`. The screen calls its hooks before it returns early for a meeting without a
 * name, because React needs them in the same order on each render.
 */
import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { isSameId } from '../../app/isSameId';
import { NavigationService } from '../../app/NavigationService';
import { getCurrentEvent } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser } from '../../auth/authState';
import { getAppointmentState } from '../../chat/appointmentNotice';
import { ButtonGroup } from '../../components/buttons/ButtonGroup';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { UserListItem } from '../../components/people/UserListItem';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { LabelWithIcon } from '../../components/text/LabelWithIcon';
import { MediumText, SmallText } from '../../components/text/texts';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { VirtualHeader, type SessionHeaderItem } from '../../details/headers/VirtualHeader';
import { useLiveSession } from '../../live/useLiveSession';
import { APPOINTMENT_PARTICIPANT_STATUS } from '../participantStatus';
import type { AppointmentDetails as Details } from './appointmentDetails';
import { openAppointmentSheet } from './appointmentSheet';
import { enterMeetingRoom } from './enterMeetingRoom';
import { getOrganiser, isEditable, toHeaderItem } from './shownAppointment';
import { useAnswer } from './useAnswer';
import { useAppointment } from './useAppointment';

/** The icons at the right of the header. */
function useHeader(appointment: Details): void {
  const { id: eventId } = useSelector(getCurrentEvent);
  const { id: ownId } = useSelector(getCurrentUser);
  // Decides whether the sheet behind the icon offers editing and deleting; the icon itself does
  // not depend on it.
  const canEdit = isEditable(appointment, { eventId, ownId });
  const more = {
    name: 'more-horiz',
    accessibilityLabel: translate('moreOptionsNotesTitle'),
    onPress: () => openAppointmentSheet(appointment, canEdit),
  };
  const close = { name: 'close', onPress: () => NavigationService.pop() };
  // The icons are new objects on each render, so this array names the values they rest on and
  // keeps its identity until one of them changes. A change of user counts only through `canEdit`.
  // Whatever else an icon comes to read belongs in both lists.
  const dependencies = useMemo(
    () => [appointment, canEdit, eventId],
    [appointment, canEdit, eventId],
  );
  // The sheet's icon needs an event id and a start. While a meeting known only by its id is
  // loading, there is just the one that closes.
  useNavigationScreenOptions(
    {
      title: translate('appointmentTitle'),
      useDefaultHeaderLeft: true,
      headerRightIcons: [...(eventId && appointment.start ? [more] : []), close],
    },
    dependencies,
  );
}

/** All about one meeting, and the place to answer its invitation. */
export function AppointmentDetails() {
  const { appointment, setAppointment, isLoading, hasFailed, load } =
    useAppointment(useRouteParams<'AppointmentDetails'>());
  useHeader(appointment);
  const item = toHeaderItem(appointment);
  // A hook can't be skipped by a condition, so a meeting that is not virtual passes undefined as
  // its id instead.
  useLiveSession({ id: appointment.isVirtual ? item.id : undefined, isMeeting: true });
  // Without a name there is nothing to show yet. A failure comes first and offers another try,
  // then the spinner while loading, and only then the note that nothing was found. A meeting that
  // has its name stays on the screen even when loading it fails.
  if (!item.name) {
    const nothing = isLoading ? (
      <ActivityIndicator />
    ) : (
      <EmptyView title={translate('appointmentNotFound')} showTapToRefresh={false} />
    );
    return (
      <Container backgroundColor={Palette.WHITE}>
        {hasFailed ? <NotLoaded onRefresh={() => void load()} /> : nothing}
      </Container>
    );
  }
  // The event's id falls back to `event`, the name under which the device keeps it. A virtual
  // meeting shows no place, even when it has one. The cast of `item` keeps the compiler from
  // comparing it with what the header reads, so changes to `toHeaderItem` need a look at both
  // sides.
  return (
    <Container backgroundColor={Palette.WHITE}>
      <ScrollView contentContainerStyle={styles.page}>
        <VirtualHeader
          hideSave
          item={item as unknown as SessionHeaderItem}
          eventId={appointment.ownerId ?? appointment.event}
          onEnterVirtualRoomPress={() => void enterMeetingRoom(appointment)}
        />
        {!!appointment.location && !appointment.isVirtual && (
          <LabelWithIcon
            icon="map-marker-outline"
            iconColor={Palette.BLACK_87}
            text={appointment.location}
            containerStyle={styles.place}
          />
        )}
        <Invitation appointment={appointment} setAppointment={setAppointment} />
        <Participants appointment={appointment} />
      </ScrollView>
    </Container>
  );
}

type SectionProps = { appointment: Details };
/**
 * The setter's type is taken from `useAnswer`, so the two can't drift apart.
 */
type InvitationProps = SectionProps & { setAppointment: Parameters<typeof useAnswer>[1] };

/**
 * A button's position is its index here, for the selection as well as for the press, so both read
 * the same list. A declined meeting gives 1; one without an answer gives -1, which is no button's
 * index.
 */
const ANSWERS = [
  { title: 'appointmentButtonAccept', status: APPOINTMENT_PARTICIPANT_STATUS.ACCEPTED },
  { title: 'appointmentButtonDecline', status: APPOINTMENT_PARTICIPANT_STATUS.DECLINED },
];

/** Only for who was invited. */
function Invitation({ appointment, setAppointment }: InvitationProps) {
  const { id: ownId } = useSelector(getCurrentUser);
  const answer = useAnswer(appointment, setAppointment);
  const organiser = getOrganiser(appointment);
  // The organiser has nothing to answer, and without a known user or organiser it can't be told
  // who was invited. The check follows the hooks, which have to run in any case.
  if (!ownId || !organiser || isSameId(organiser, ownId)) return null;
  // A meeting that was called off takes no answer any more, so a note stands in place of the
  // buttons.
  if (appointment.isCalledOff)
    return <MediumText text={translate('chatAppointmentDeleted')} style={styles.calledOff} />;
  return (
    <>
      <SectionHeader title={translate('appointmentAttendingQuestion').toUpperCase()} />
      <View style={styles.answers}>
        <ButtonGroup
          separatedByBorder
          buttons={ANSWERS.map(({ title }) => ({ title: translate(title) }))}
          selectedIndex={ANSWERS.findIndex(({ status }) => status === appointment.status)}
          onSelect={(index) => void answer(ANSWERS[index].status)}
        />
      </View>
    </>
  );
}

/**
 * Lists who takes part. The organiser's line carries the label that came with the participant; the
 * other one's tells the state of the invitation, and stays blank once the meeting is called off,
 * since an earlier answer means nothing then.
 */
function Participants({ appointment }: SectionProps) {
  const { participants = [] } = appointment;
  const organiser = getOrganiser(appointment);
  // The people may be missing, as before the backend has answered; the section's title is left out
  // with them.
  if (!participants.length) return null;
  return (
    <>
      <SectionHeader title={translate('appointmentMembers').toUpperCase()} />
      {participants.map((participant) => (
        <UserListItem
          key={participant.id}
          item={participant}
          subtitles={
            <SmallText
              withOpacity
              text={
                isSameId(participant.id, organiser)
                  ? participant.subNameList
                  : appointment.isCalledOff
                    ? ''
                    : getAppointmentState(appointment)
              }
            />
          }
        />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  page: { ...readableColumn, paddingBottom: spacing.xxl },
  place: { paddingHorizontal: spacing.l },
  calledOff: { padding: spacing.l },
  answers: { paddingHorizontal: spacing.l, paddingBottom: spacing.m },
});
