import { callApi, callForAnswer, type ApiCall } from '../app/requests/callApi';
import { pathSegment } from '../app/requests/pathSegment';
import type { BackendUser } from '../components/people/UserListItem';

/** Seconds since 1970, as a number or its text. */
type UnixSeconds = number | string;

type Person = BackendUser & { id: number };

/** An appointment as the backend keeps it. */
export type PravikAppointment = {
  id: number;
  /** The id that the device of its creator gave it. */
  reference: string;
  /** Its creator. */
  UserId: number;
  title?: string | null;
  name?: string | null;
  subNameList?: string | null;
  contentLocation?: string | null;
  start: UnixSeconds;
  end: UnixSeconds;
  /** The event's id. */
  ownerId: string;
  isVirtual?: boolean | null;
  duration?: string;
  /** Who is invited. */
  members?: (Person & { AppointmentGroup?: { status: number } })[];
  /** Its creator's profile. */
  User?: Person;
  typeId?: string;
  /** Who is invited, in the answer to a save. */
  member?: { UserId: number };
};

/** An appointment as the backend takes it. */
export type AppointmentToSave = {
  /** The id that this device, or another one of the member, gave it. */
  id: string;
  objectClass: 'timeslot';
  /** The event's id, like `event` and `eventId`. */
  ownerId: string;
  name: string;
  subNameList: string | null;
  contentLocation: string | null;
  visible: 1;
  buddyId: number | null;
  /** Seconds since 1970. */
  start: number;
  end: number;
  event: string;
  eventId: string;
  /** The event's name, of a new one. */
  eventTitle?: string;
  /** The same as `id`. */
  parentId: string;
  typeId: string;
  isVirtual: boolean | null;
  deleted?: true;
  /** The backend's own id, once known. */
  pravikId?: string;
};

/** `UserId` is the other attendee. */
export type AcceptedAppointment = { Appointment: PravikAppointment; UserId: number };

const URL = 'api/entities/appointments';

type Request = {
  method?: string;
  path?: string;
  data?: object;
  customErrorHandler?: boolean;
  hideAlert?: boolean;
};

const callOf = ({ method, path = '', data, ...handling }: Request): ApiCall => ({
  apiConfig: { method, url: `${URL}${path}`, data },
  restrictions: { needsAuthenticatedUser: true },
  ...handling,
});

const request = <Answer>(wanted: Request) => callForAnswer<Answer>(callOf(wanted));
const change = (wanted: Request) => callApi(callOf(wanted));

type Invitation = { pravikId: number | string; eventId: string };

const answer = (word: 'accept' | 'decline', { pravikId, eventId }: Invitation) =>
  change({
    method: 'POST',
    path: `/${word}`,
    data: { appointmentPravikId: pravikId, eventId },
    customErrorHandler: true,
  });

export const appointmentsApi = {
  /** By the backend's own id, with its people. */
  getAppointmentById: ({
    appointmentId,
    hideAlert = true,
  }: {
    appointmentId: number | string;
    hideAlert?: boolean;
  }) =>
    request<PravikAppointment>({
      path: pathSegment(appointmentId),
      hideAlert,
      customErrorHandler: true,
    }),
  /** By the id that the device of its creator gave it. */
  getAppointmentByReference: ({ reference }: { reference: string }) =>
    request<PravikAppointment>({
      path: `/reference${pathSegment(reference)}`,
      customErrorHandler: true,
    }),
  /** Those of an event that the signed-in user accepted. The device shows what it has meanwhile. */
  getAcceptedAppointments: (eventId: string) =>
    request<AcceptedAppointment[]>({ path: `/accepted${pathSegment(eventId)}`, hideAlert: true }),
  /** The device has it already, and the personal sync sends what fails here. */
  saveAppointment: ({ appointment }: { appointment: AppointmentToSave }) =>
    request<PravikAppointment>({ method: 'POST', data: appointment, hideAlert: true }),
  /** Takes the id that the device gave it. */
  cancelAppointment: ({ id }: { id: string }) =>
    change({ method: 'PUT', path: `/cancel${pathSegment(id)}`, hideAlert: true }),
  deleteAppointment: ({ id }: { id: string }) =>
    change({ method: 'DELETE', path: pathSegment(id) }),
  acceptAppointment: (invitation: Invitation) => answer('accept', invitation),
  declineAppointment: (invitation: Invitation) => answer('decline', invitation),
};
