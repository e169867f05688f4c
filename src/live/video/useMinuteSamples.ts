import { useEffect } from 'react';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';

const MINUTE = 60_000;

/** Counts who is there: a sample at once, and one each minute. */
export function useMinuteSamples(name: string, itemId: string, isCounted = true): void {
  useEffect(() => {
    if (!isCounted) return;
    const sample = () => void AnalyticsService.addSample(name, itemId);
    sample();
    const timer = setInterval(sample, MINUTE);
    return () => clearInterval(timer);
  }, [name, itemId, isCounted]);
}
