import { NavigationService } from '../app/NavigationService';
import { getCurrentEvent, getSocietyEventData } from '../app/selectors';
import { store } from '../app/store';
import { installEventFromRealm } from '../content/eventActions';
import type { OpenedReminder } from '../platform/services/reminders';
import type { Announcement } from './feedState';
import { APP_LEVELS, getAppLevel } from './getAppLevel';
import type { ReminderNotificationData } from './reminderActions';

/** What slides away until then must not cover the new screen. */
export const SLIDING = 200;

const getLevel = ({ event }: ReminderNotificationData) =>
  getAppLevel(event.id, getCurrentEvent(store.getState()).id);

const LOOKS = 50;

/** An event that has only just been opened needs a moment to have its screens. */
function openSession(id: string, looks = LOOKS): void {
  if (looks && !NavigationService.canOpen('detail')) {
    setTimeout(() => openSession(id, looks - 1), 100);
    return;
  }
  NavigationService.navigate({
    screenName: 'detail',
    params: { item: { id, kind: 'Timeslot' } },
    key: `Timeslot: ${id}`,
  });
}

function openItem({ isAppointment, fullData, timeslotId }: ReminderNotificationData): void {
  if (isAppointment)
    NavigationService.navigate({
      stackName: 'PersonalScreenStack',
      screenName: 'AppointmentDetails',
      params: { appointment: fullData },
    });
  else openSession(timeslotId);
}

/** Opens the session or meeting, and its event where none is open. */
async function goToItem(data: ReminderNotificationData): Promise<void> {
  const level = getLevel(data);
  if (level === APP_LEVELS.EVENT_DIFFERENT) return;
  if (level === APP_LEVELS.SOCIETY)
    await store.dispatch(installEventFromRealm({ event: data.event }));
  setTimeout(() => openItem(data), SLIDING);
}

export type ReminderBanner = {
  icon?: string;
  message: { subject: string; date?: string | null };
  showIcon: boolean;
  onPress: () => void;
};

/** Outside its event a reminder first shows where it comes from. */
export function buildReminderBanner({ text, data }: OpenedReminder): ReminderBanner {
  const reminder = data as unknown as ReminderNotificationData;
  const eventDetails = getSocietyEventData(store.getState(), reminder.event.id) ?? undefined;
  const message = { subject: text, date: reminder.timeslotStartDate };
  const isInEvent = getLevel(reminder) === APP_LEVELS.EVENT_SAME;
  const openMessage = () => {
    const opening = getLevel(reminder) === APP_LEVELS.SOCIETY && {
      showOpenEvent: true,
      customActionAfterEventIsOpened: () => void goToItem(reminder),
    };
    NavigationService.navigate({
      stackName: 'NotificationModalStack',
      screenName: 'NotificationModal',
      params: { message: message as Announcement, showEventInfo: true, eventDetails, ...opening },
    });
  };
  // The user may have gone elsewhere since it was built.
  const onPress = () =>
    getLevel(reminder) === APP_LEVELS.EVENT_SAME ? void goToItem(reminder) : openMessage();
  return { icon: eventDetails?.icon, message, showIcon: !isInEvent, onPress };
}
