import { isSameId } from '../../app/isSameId';
import type { AppThunk } from '../../app/store';
import { getAppointmentDuration, getUserFullNameWithTitle } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser, getIsAuthenticated } from '../../auth/authState';
import type { BackendUser } from '../../components/people/UserListItem';
import { DatabaseManager } from '../../content/DatabaseManager';
import { copyOf } from '../../platform/objectDatabase/objectDatabase';
import { getComingAppointmentsWith } from '../appointments';
import { appointmentsApi, type PravikAppointment } from '../appointmentsApi';
import { hasUnsentChange } from '../appointmentsToSync';
import { convertPravikAppointmentToRealm } from '../convertPravikAppointmentToRealm';

type Id = number | string;

export type AppointmentParticipant = BackendUser & {
  id: Id;
  name: string;
  /** Of the organiser only. */
  subNameList?: string;
};

/** A meeting as it is shown: a chat's notice and an entry of the notifications know less of it. */
export type AppointmentDetails = {
  id?: string | null;
  pravikId?: Id | null;
  title?: string | null;
  /** A notice's title. */
  name?: string | null;
  description?: string | null;
  location?: string | null;
  start?: Id | null;
  end?: Id | null;
  duration?: string;
  isVirtual?: boolean | null;
  calendarEventId?: string | null;
  /** The organiser's user id; nothing for a meeting that is only on the device. */
  creator?: Id | null;
  invitedBy?: string | null;
  /** The other one's user id, as the device keeps it. */
  buddyId?: string | null;
  /** The event's id, which the device calls `event`. */
  ownerId?: string | null;
  event?: string | null;
  typeId?: string;
  /** The invited one's answer. */
  status?: number;
  /** The backend takes no answer any more. */
  isCalledOff?: boolean;
  participants?: AppointmentParticipant[];
  /** Whom a notice was sent to. */
  to?: Id | null;
};

const named = (user: BackendUser & { id: Id }): AppointmentParticipant => ({
  ...user,
  name: getUserFullNameWithTitle(user),
});

function participantsOf({ User, members }: PravikAppointment): AppointmentParticipant[] {
  const [guest] = members ?? [];
  const subNameList = translate('appointmentOrganiser');
  return [...(User ? [{ ...named(User), subNameList }] : []), ...(guest ? [named(guest)] : [])];
}

async function findOnDevice(id?: string | null, eventId?: string | null) {
  if (!id || DatabaseManager.getCurrentRealmId() !== eventId) return undefined;
  return (await DatabaseManager.getInstance()).object('Appointment', id) ?? undefined;
}

/**
 * A meeting of the member's own as this device has it. What a chat told of it may be out of date: who
 * changes the meeting before the backend has answered would change it back.
 */
export async function withOwnRecord(given: AppointmentDetails): Promise<AppointmentDetails> {
  const own = await findOnDevice(given.id, given.ownerId ?? given.event);
  if (!own || own.invitedBy || own.deleted) return given;
  const isInvited = (guest: { id: Id }) => isSameId(guest.id, own.buddyId);
  const participants = given.participants?.some(isInvited) ? given.participants : undefined;
  return { ...given, ...copyOf(own), participants };
}

/** What the member has changed here may not have reached the backend yet. */
async function findOwn({ reference, ownerId }: PravikAppointment) {
  const own = await findOnDevice(reference, ownerId);
  if (!own) return undefined;
  const copy = copyOf(own);
  // Others may have been moved since, by their organiser or on another device.
  return hasUnsentChange(own) ? copy : { calendarEventId: copy.calendarEventId };
}

/**
 * The meeting as the backend knows it, with its people. Null when it can't know it. Times and place
 * of a notice are those of the day when it was sent, so they don't count.
 */
export const loadAppointmentDetails =
  ({
    appointment,
  }: {
    appointment: AppointmentDetails;
  }): AppThunk<Promise<AppointmentDetails | null>> =>
  async (_, getState) => {
    const { pravikId } = appointment;
    if (!pravikId || !getIsAuthenticated(getState())) return null;
    const found = await appointmentsApi.getAppointmentById({ appointmentId: pravikId });
    const ownId = getCurrentUser(getState()).id;
    return {
      ...appointment,
      ...convertPravikAppointmentToRealm(found, ownId),
      ...(await findOwn(found)),
      creator: found.UserId,
      status: found.members?.[0]?.AppointmentGroup?.status,
      participants: participantsOf(found),
    };
  };

/** The member's coming meetings with somebody, the next one first. */
export const getAllAppointmentsWithUser =
  (userId: Id): AppThunk<Promise<AppointmentDetails[]>> =>
  async (dispatch) => {
    const shared = await getComingAppointmentsWith(String(userId));
    return Promise.all(
      shared.map(async (appointment) => {
        const load = dispatch(loadAppointmentDetails({ appointment }));
        const { start, end } = appointment;
        const known = {
          ...appointment,
          duration: getAppointmentDuration({ start, end: end ?? start }),
        };
        return (await load.catch(() => null)) ?? known;
      }),
    );
  };
