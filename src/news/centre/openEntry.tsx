/*
 * Turns a tap on an entry of the notification centre into the screen that it is about. OPENERS
 * maps the type of an entry to its opener, and the same map tells the row whether it can be
 * pressed, so the two can't disagree. Openers that depend on the state read it from the store at
 * the time of the tap, outside React. A session's reminder takes the longest way: its event is
 * searched for in the databases and may have to be opened first.
 */
import { getUserJid } from '../../app/chatAddresses';
import { NavigationService } from '../../app/NavigationService';
import { screenInFront } from '../../app/screenInFront';
import {
  getCurrentEvent,
  getDateTimeSettingsSelector,
  getInstalledEventIds,
  getIsEventLevel,
  getSocietyEventData,
  getSocietySettings,
} from '../../app/selectors';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { getCurrentUser } from '../../auth/authState';
import { DatabaseManager } from '../../content/DatabaseManager';
import { openInstalledEvent } from '../../installing/opening/openInstalledEvent';
import { SLIDING } from '../banner/eventBanner';
import { openSession } from '../banner/openSession';
import { showMessage } from '../feed/showMessage';
import { notificationsApi } from './notificationsApi';
import { NOTIFICATION_TYPE, type NotificationEntry } from './notificationState';

type Params = Record<string, string | number | undefined>;

function openChat({ params = {} }: NotificationEntry) {
  const { senderId, roomId } = params as Params;
  const room: object = { roomId: String(roomId) };
  // A private chat is addressed by whoever sent the message, a group chat by its room.
  if (params.isPrivateMessage)
    NavigationService.navigate({
      stackName: 'NotificationCenter',
      screenName: 'PrivateChat',
      params: { conversation: { id: senderId, jid: getUserJid(senderId ?? '') } },
    });
  else
    NavigationService.navigate({
      stackName: 'PersonalScreenStack',
      screenName: 'GroupChat',
      params: { conversation: room },
    });
}

function openMeeting({ id, params }: NotificationEntry) {
  // Meetings are shown only inside an event. Outside one the user gets a hint, and the entry stays
  // in the centre.
  if (!getIsEventLevel(store.getState())) {
    const templates = [{ key: '__event', value: 'the event' }];
    const text = translate('chatAppointmentOpenEvent', undefined, templates);
    store.dispatch(setSnackbarMessage(text));
    return;
  }
  const appointment: object = { pravikId: params?.appointmentId };
  NavigationService.navigate({
    stackName: 'NotificationCenter',
    screenName: 'AppointmentDetails',
    params: { appointment, hasBackButton: false, notificationId: id },
  });
}

/** The open event comes first. */
async function findEventOf(sessionId: string): Promise<string | undefined> {
  // The open event may occur again among the installed ones. That costs a second lookup, and only
  // if the first found nothing.
  const state = store.getState();
  const openIds = getIsEventLevel(state) ? [getCurrentEvent(state).id] : [];
  // One after the other, so that the search ends at the first event with this session and opens no
  // further database. An event that can't be read is passed over.
  for (const eventId of [...openIds, ...getInstalledEventIds(state)]) {
    const database = await DatabaseManager.getInstanceByEventId(eventId, 'Timeslot').catch(
      () => undefined, // it has been reported
    );
    if (database?.object('Timeslot', sessionId)) return eventId;
  }
  return undefined;
}

async function openReminded({ params }: NotificationEntry) {
  // Noted before the search, because another screen may be in front by the time the databases have
  // answered.
  const centre = screenInFront();
  const id = String(params?.timeslotId);
  const eventId = await findEventOf(id);
  // Read only after the search, as the open event may have changed during it.
  const state = store.getState();
  // The first check matters when nothing was found: an undefined id could otherwise equal the
  // missing id of no open event.
  if (eventId && eventId === getCurrentEvent(state).id) {
    centre.openNext({
      stackName: 'CommonModalStack',
      screenName: 'detail',
      params: { item: { id, kind: 'Timeslot' } },
    });
    return;
  }
  const event = getSocietyEventData(state, eventId);
  // Without an event to go to, the user is told that the item is gone. Otherwise the event is
  // opened first, and the session follows after SLIDING milliseconds, but only if the opening
  // succeeded.
  if (!event?.id) store.dispatch(setSnackbarMessage(translate('itemGoneMessage')));
  else if (await openInstalledEvent({ ...event, id: event.id }))
    setTimeout(() => openSession(id), SLIDING);
}

function openNews({ id, params, title, subtitle = '', ...entry }: NotificationEntry) {
  const { dayMonthYearDateFormat, timeFormat } = getDateTimeSettingsSelector(store.getState());
  // The entry already holds enough to show a message at once; shouldRequestFromApi below has the
  // whole one fetched. notificationId and read go along because Message needs them to remove the
  // entry after reading. The date is that of creation where known, since an entry can be updated
  // later.
  const message = {
    _id: String(params?.newsId),
    subject: title,
    body: subtitle,
    date: entry.createdAt ?? entry.updatedAt,
    mediaImage: entry.imageUrl,
    notificationId: id,
    read: entry.read,
  };
  showMessage(
    {
      message,
      shouldRequestFromApi: true,
      timeFormat: `${dayMonthYearDateFormat}, ${timeFormat}`,
      dateLocale: getSocietySettings(store.getState()).locale,
    },
    translate('announcements'),
  );
}

function openMember({ id, params }: NotificationEntry) {
  const state = store.getState();
  const { fromUserId, toUserId } = params as Params;
  // A friendship names two members, and the other one is shown. For 4711, a request from 4711 to
  // 4712 opens 4712, and so does one from 4712 to 4711.
  const isOwn = fromUserId === getCurrentUser(state).id;
  NavigationService.navigate({
    stackName: 'PersonalScreenStack',
    screenName: 'UserDetails',
    params: { id: isOwn ? toUserId : fromUserId },
  });
  // The removal is not waited for. If it fails, the entry simply stays on the backend, and the
  // member's page opens regardless.
  const removed = { ids: [Number(id)], eventId: getCurrentEvent(state).id };
  notificationsApi.removeNotificationsByIds(removed).catch(() => undefined);
}

/**
 * Types that are missing here, such as 'like' or 'contactSent', have no screen to lead to, and
 * their rows can't be pressed.
 */
const OPENERS = new Map<string, (entry: NotificationEntry) => void | Promise<void>>([
  [NOTIFICATION_TYPE.CHAT, openChat],
  [NOTIFICATION_TYPE.APPOINTMENT, openMeeting],
  [NOTIFICATION_TYPE.REMINDER, openReminded],
  [NOTIFICATION_TYPE.NEWS, openNews],
  [NOTIFICATION_TYPE.FRIENDSHIP, openMember],
]);

/** The other kinds say all. */
export const opensSomething = ({ type }: NotificationEntry) => OPENERS.has(type);

/** Leads to what an entry of the notification centre is about. */
export const openEntry = async (entry: NotificationEntry): Promise<void> =>
  OPENERS.get(entry.type)?.(entry);
