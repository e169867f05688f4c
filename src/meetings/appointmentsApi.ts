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

/** `UserId` is the other attendee. */
export type AcceptedAppointment = { Appointment: PravikAppointment; UserId: number };

const URL = 'api/entities/appointments';

export const appointmentsApi = {
  /** Those of an event that the signed-in user accepted. */
  getAcceptedAppointments: (eventId: string) =>
    callApi<AcceptedAppointment[]>({
      apiConfig: { url: `${URL}/accepted/${encodeURIComponent(eventId)}` },
      restrictions: { needsAuthenticatedUser: true },
      // The device shows what it has meanwhile.
      hideAlert: true,
    }),
};
