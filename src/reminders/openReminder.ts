/*
 * Turns a reminder handed back by the platform into a banner that opens the session or meeting it
 * was set for. Both ways of opening go through `leaveForms` as a callback.
 */
import { NavigationService } from '../app/NavigationService';
import { leaveForms } from '../app/typedForms';
import { buildBanner, type Banner } from '../news/banner/eventBanner';
import { openSession } from '../news/banner/openSession';
import type { OpenedReminder } from '../platform/services/reminders';
import type { ReminderNotificationData } from './reminderActions';

function openItem({ isAppointment, fullData, timeslotId }: ReminderNotificationData): void {
  // A session is opened by its id alone, a meeting from the copy that the reminder carries.
  if (!isAppointment) return void leaveForms(() => openSession(timeslotId));
  const stackName = 'PersonalScreenStack';
  const params = { appointment: fullData };
  const open = () =>
    NavigationService.navigate({ stackName, screenName: 'AppointmentDetails', params });
  void leaveForms(open, stackName);
}

export function buildReminderBanner({ id, text, data }: OpenedReminder): Banner {
  // Nothing checks this shape at run time: it has to match what `schedule` in reminderActions puts
  // in.
  const reminder = data as unknown as ReminderNotificationData;
  const event = reminder.event.id;
  return buildBanner({
    eventId: event,
    message: { _id: id, subject: text, body: '', date: '', event },
    timedItem: reminder.fullData,
    open: () => openItem(reminder),
  });
}
