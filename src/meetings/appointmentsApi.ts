import { callApi } from '../app/requests/callApi';

/** Seconds since 1970, as a number or its text. */
type UnixSeconds = number | string;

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
  members?: { id: number; AppointmentGroup?: { status: number } }[];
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

export const appointmentsApi = {
  /** By the backend's own id, with its people. */
  getAppointmentById: ({ appointmentId }: { appointmentId: number | string }) =>
    callApi<PravikAppointment>({
      apiConfig: { url: `${URL}/${encodeURIComponent(appointmentId)}` },
      restrictions: { needsAuthenticatedUser: true },
      hideAlert: true,
    }),
  /** Those of an event that the signed-in user accepted. */
  getAcceptedAppointments: (eventId: string) =>
    callApi<AcceptedAppointment[]>({
      apiConfig: { url: `${URL}/accepted/${encodeURIComponent(eventId)}` },
      restrictions: { needsAuthenticatedUser: true },
      // The device shows what it has meanwhile.
      hideAlert: true,
    }),
};
