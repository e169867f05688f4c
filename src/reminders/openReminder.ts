import { NavigationService } from '../app/NavigationService';
import { buildBanner, type Banner } from '../news/banner/eventBanner';
import { openSession } from '../news/banner/openSession';
import type { OpenedReminder } from '../platform/services/reminders';
import type { ReminderNotificationData } from './reminderActions';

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
