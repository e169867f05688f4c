import { useEffect } from 'react';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { useNetInfo } from '../../app/hooks/useNetInfo';
import { translate } from '../../app/texts/TranslationService';
import { keepAwake } from '../../platform/device/keepAwake';
import { useExpertAchievementTimeTracking } from './useExpertAchievementTimeTracking';
import { useMinuteSamples } from './useMinuteSamples';

type Visit = {
  itemId: string;
  itemStart?: string | null;
  itemEnd?: string | null;
  isBroadcasting: boolean;
  /** Tells the kind of room in the sample of its end. */
  leaveValue?: string;
};

/** What goes on as long as a session's room is open, beside its video. */
export function useRoomVisit({ itemId, itemStart, itemEnd, isBroadcasting, leaveValue }: Visit) {
  useNetInfo({ isConnectionExpensiveMessage: translate('virtualConnectionIsSlow') });
  useExpertAchievementTimeTracking({ id: itemId, start: itemStart, end: itemEnd });
  useMinuteSamples('viewVirtualRoom', itemId, isBroadcasting);
  useEffect(keepAwake, []);

  useEffect(() => {
    const args = leaveValue ? { value: leaveValue } : undefined;
    return () => void AnalyticsService.addSample('leaveVirtualRoom', itemId, args);
  }, [itemId, leaveValue]);
}
