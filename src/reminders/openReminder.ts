import { NavigationService } from '../app/NavigationService';
import type { OpenedReminder } from '../platform/services/reminders';
import { buildBanner, type Banner } from '../news/banner/eventBanner';
import type { ReminderNotificationData } from './reminderActions';
import { openSession } from '../news/banner/openSession';

function openItem({ isAppointment, fullData, timeslotId }: ReminderNotificationData): void {
  if (isAppointment)
    NavigationService.navigate({
      stackName: 'PersonalScreenStack',
      screenName: 'AppointmentDetails',
      params: { appointment: fullData },
    });
  else openSession(timeslotId);
}

export function buildReminderBanner({ id, text, data }: OpenedReminder): Banner {
  const reminder = data as unknown as ReminderNotificationData;
  const event = reminder.event.id;
  return buildBanner({
    eventId: event,
    message: { _id: id, subject: text, body: '', date: '', event },
    timedItem: reminder.fullData,
    open: () => openItem(reminder),
  });
}
