import { useEffect } from 'react';
import { AnalyticsService } from '../../app/analytics/AnalyticsService';

type Recording = {
  playing: boolean;
  url: string;
  /** The session or exhibitor to which the recording belongs. */
  timeslotId: string;
  sampleName: string;
  extraCondition?: boolean;
};

const FIRST_SAMPLE = 3000;
const EVERY_SAMPLE = 60000;

/** Counts viewers: a sample after 3 seconds of playing without a break and one each minute. */
export function useRecordingSample(recording: Recording) {
  const { playing, url, timeslotId, sampleName, extraCondition = true } = recording;
  useEffect(() => {
    if (!playing || !url || !extraCondition) return;
    const sample = () => void AnalyticsService.addSample(sampleName, timeslotId, { url }, { url });
    const first = setTimeout(sample, FIRST_SAMPLE);
    const others = setInterval(sample, EVERY_SAMPLE);
    return () => {
      clearTimeout(first);
      clearInterval(others);
    };
  }, [playing, url, extraCondition, sampleName, timeslotId]);
}
