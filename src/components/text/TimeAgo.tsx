import { getLocalTimeAgo } from '../../app/dates/dates';
import { useEachMinute } from '../../app/hooks/useMinute';
import { SmallText } from './texts';

/** How long ago something was, also on a screen that stays open. */
export function TimeAgo({ date }: { date?: string }) {
  const text = useEachMinute(() => getLocalTimeAgo(date));
  return <SmallText text={text} numberOfLines={1} withOpacity />;
}
