import { deviceTime } from '../../app/dates/deviceTime';
import { translate } from '../../app/texts/TranslationService';
import type { ShownMessage } from './shownMessage';

export const isSameDay = (one: ShownMessage, other: ShownMessage) =>
  one.createdAt.toDateString() === other.createdAt.toDateString();

/** Messages that one person wrote before anybody answered. */
export const isSameRun = (one: ShownMessage, other: ShownMessage) =>
  !!one.user && one.user._id === other.user?._id;

/** "Today", "Yesterday", "Monday", "Monday 4 March", the year only where it is another one. */
export function dayOf({ createdAt }: ShownMessage, now = deviceTime()): string {
  const sent = deviceTime(createdAt);
  const days = now.clone().startOf('day').diff(sent.clone().startOf('day'), 'days');
  if (days === 0) return translate('talkTodayTitle');
  if (days === 1) return translate('talkYesterdayTitle') || 'Yesterday';
  if (days > 0 && days < 7) return sent.format('dddd');
  return sent.format(sent.isSame(now, 'year') ? 'dddd D MMMM' : 'D MMMM YYYY');
}
