import { useEffect } from 'react';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { useNetInfo } from '../../app/hooks/useNetInfo';
import { translate } from '../../app/texts/TranslationService';
import { keepAwake } from '../../platform/device/keepAwake';
import { useExpertAchievementTimeTracking } from './useExpertAchievementTimeTracking';

type Visit = {
  itemId: string;
  itemStart?: string | null;
  itemEnd?: string | null;
  isBroadcasting: boolean;
  /** Tells the kind of room in the sample of its end. */
  leaveValue?: string;
};

const MINUTE = 60_000;

/** What goes on as long as a session's room is open, beside its video. */
export function useRoomVisit({ itemId, itemStart, itemEnd, isBroadcasting, leaveValue }: Visit) {
  useNetInfo({ isConnectionExpensiveMessage: translate('virtualConnectionIsSlow') });
  useExpertAchievementTimeTracking({ id: itemId, start: itemStart, end: itemEnd });
  useEffect(keepAwake, []);

  useEffect(() => {
    const args = leaveValue ? { value: leaveValue } : undefined;
    return () => void AnalyticsService.addSample('leaveVirtualRoom', itemId, args);
  }, [itemId, leaveValue]);

  useEffect(() => {
    if (!isBroadcasting) return;
    const sample = () => void AnalyticsService.addSample('viewVirtualRoom', itemId);
    sample();
    const timer = setInterval(sample, MINUTE);
    return () => clearInterval(timer);
  }, [itemId, isBroadcasting]);
}
