import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { whenIdle } from '../../app/hooks/whenIdle';
import { getCurrentEvent } from '../../app/selectors';
import type { AppThunk } from '../../app/store';
import { getReleaseInformation } from '../../content/releaseInformation';
import { loadEventNewsFeed } from '../../news/feed/newsActions';
import { syncEverything } from './syncActions';

/** Brings everything of the open event up to date. Each part reports its own failure. */
export const syncEventNewsFeedAndData =
  (showLoading = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const event = getCurrentEvent(getState());
    if (!event.id) return;
    const news = dispatch(loadEventNewsFeed(event.id, showLoading));
    // The event's first screen comes before what it doesn't show.
    await new Promise<void>((resolve) => void whenIdle(resolve));
    await Promise.allSettled([
      news,
      dispatch(syncEverything({ event })),
      getReleaseInformation({ eventId: event.id }),
      AnalyticsService.sendSamplesToBackend(),
    ]);
  };
