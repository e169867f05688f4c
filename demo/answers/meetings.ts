import { json, type Handler } from '../answer.ts';

export const meetingAnswers: Record<string, Handler> = {
  getAcceptedAppointments: ({ user, path }, { acceptedMeetings }) =>
    json(
      (acceptedMeetings[user!.id] ?? []).filter(
        ({ Appointment }) => Appointment.ownerId === path.eventId,
      ),
    ),
};
