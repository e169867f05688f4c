import type { Timed } from '../../app/dates/eventClock';
import { NavigationService } from '../../app/NavigationService';
import { getCurrentEvent, getSocietyEventData } from '../../app/selectors';
import { store } from '../../app/store';
import type { Announcement } from '../feed/feedState';
import { APP_LEVELS, getAppLevel } from './getAppLevel';

/** What slides away until then must not cover the new screen. */
export const SLIDING = 200;

type Notice = {
  /** Where it comes from: an event, or the society itself. */
  eventId?: string;
  message: Announcement;
  /** What a reminder is about. */
  timedItem?: Timed;
  /** Brings the whole message, of which the notification holds the beginning. */
  loadMessage?: () => Promise<Announcement | undefined>;
  /** Leads to what it is about, inside its event. Without it the message says all. */
  open?: () => void;
};

export type Banner = {
  icon?: string;
  message: { subject: string };
  showIcon: boolean;
  onPress: () => void;
};

const getLevel = ({ eventId }: Notice) =>
  getAppLevel(eventId, getCurrentEvent(store.getState()).id);

const getEntry = ({ eventId }: Notice) =>
  getSocietyEventData(store.getState(), eventId) ?? undefined;

/** Outside its event a notification first shows where it comes from. */
function openMessage(notice: Notice): void {
  const { message, timedItem, loadMessage, open } = notice;
  const level = getLevel(notice);
  NavigationService.navigate({
    stackName: 'NotificationModalStack',
    screenName: 'NotificationModal',
    params: {
      message,
      timedItem,
      loadMessage,
      eventDetails: getEntry(notice),
      showEventInfo: level !== APP_LEVELS.EVENT_SAME,
      showOpenEvent: level === APP_LEVELS.SOCIETY,
      customActionAfterEventIsOpened: open && (() => void setTimeout(open, SLIDING)),
    },
  });
}

/** Where a tap leads depends on where the user is by then. */
export function buildBanner(notice: Notice): Banner {
  const { message, open } = notice;
  const onPress = () => {
    if (open && getLevel(notice) === APP_LEVELS.EVENT_SAME) setTimeout(open, SLIDING);
    else openMessage(notice);
  };
  const showIcon = getLevel(notice) !== APP_LEVELS.EVENT_SAME;
  return { icon: getEntry(notice)?.icon, message, showIcon, onPress };
}
