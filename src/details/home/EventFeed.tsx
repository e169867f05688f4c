/*
 * Puts together the home of an event: the news feed, with advertisements as its list header. The
 * store supplies the news and the settings, and the hooks take care of the header, the
 * orientation, the back key and loading. One load function serves both the first look and the
 * retry after a failure, while pulling to refresh runs a fuller sync. Values passed to the feed
 * are memoised so that unrelated renders leave it alone.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';

import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { deepEqual } from '../../app/deepEqual';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useInSight } from '../../app/hooks/useInSight';
import { useRetry } from '../../app/hooks/useRetry';
import { NavigationService } from '../../app/NavigationService';
import { SCREEN_TYPE } from '../../app/screenTypes';
import { getConfiguration } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { ScreenshotButton } from '../../components/screen/ScreenshotButton';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { TabBarNavItem } from '../../content/eventConfigurationState';
import { navigateToScreen } from '../../links/navigateToScreen';
import { Feed } from '../../news/feed/Feed';
import { loadEventNewsFeed, tellFailedRefresh } from '../../news/feed/newsActions';
import { syncEventNewsFeedAndData } from '../../personal/sync/syncEventNewsFeedAndData';
import { device, lockPortrait } from '../../platform/device/device';
import { Banner } from './Banner';
import { completeBanner, firstItemOf } from './bannerSettings';
import { useBackKeyLeavesEvent } from './useBackKeyLeavesEvent';
import { useHomeHeader } from './useHomeHeader';

/**
 * On phones portrait is requested on mount and once more on unmount. Tablets return before either,
 * so their orientation is left as it is.
 */
function usePortrait() {
  useEffect(() => {
    if (device.isTablet) return;
    void lockPortrait();
    return () => void lockPortrait();
  }, []);
}

function openProgramme(tabs: TabBarNavItem[]) {
  const screenName = SCREEN_TYPE.DAILY_PROGRAMME;
  // Tabs are named by position: a programme found third in the list has index 2 and opens 'tab2'.
  // When it is not among the tabs, findIndex gives -1 and the screen is opened directly, with the
  // access check turned off.
  const index = tabs.findIndex(({ contentKind }) => contentKind === screenName);
  if (index >= 0) NavigationService.navigate({ screenName: `tab${index}` });
  else void navigateToScreen({ screenName, checkForAccessRestriction: false });
}

/** Most loads bring what is there already, or fail. */
const getNews = ({ feed: { event } }: AppState) => ({
  data: event.data,
  isLoading: event.isLoading && !event.data.length,
  hasFailed: !!event.error,
});

/** Where an opened event begins: its news. */
export function EventFeed() {
  // getNews builds a new object on each call, so without deepEqual each change in the store would
  // redraw this component. Its isLoading is true only while the list is empty: a reload with five
  // messages present leaves it false.
  const feedData = useSelector(getNews, deepEqual);
  const configuration = useSelector(getConfiguration);
  const { currentEvent, dateTimeSettings, feedPage, tabBarNav } = configuration;
  const { contrast } = useTheme().colors;
  const dispatch = useAppDispatch();
  // Depends on the banner settings alone, so other changes in the configuration do not give Banner
  // new settings.
  const banner = useMemo(() => completeBanner(configuration.banner), [configuration.banner]);
  // Computed once on mount through the initialiser, so later renders keep the same starting
  // advertisement even if the banner changes.
  const [firstItem] = useState(() => firstItemOf(banner));
  // The news are drawn again only when they change, not with every change of tab or header.
  const messageProps = useMemo(() => ({ readAllTintColor: contrast }), [contrast]);
  // The order matters: the sync must finish first, so that the second action finds its outcome in
  // the store.
  const refresh = useCallback(async () => {
    await dispatch(syncEventNewsFeedAndData());
    await dispatch(tellFailedRefresh('event'));
  }, [dispatch]);
  // Undefined when there are no advertisements, so the feed gets no list header at all.
  const advertisements = useMemo(
    () => (banner.items.length ? <Banner settings={banner} firstItem={firstItem} /> : undefined),
    [banner, firstItem],
  );
  const { id } = currentEvent;
  useHomeHeader();
  usePortrait();
  useBackKeyLeavesEvent('tab0');
  // Does nothing while there is no event id. The function changes only with the id, so the two
  // hooks below keep receiving the same one for as long as the event stays the same.
  const load = useCallback(
    async () => id && dispatch(loadEventNewsFeed(id, false)),
    [dispatch, id],
  );
  useInSight(load);
  // Tied to hasFailed, which comes from the error kept in the store, so a failed load is tried
  // again with the same function.
  useRetry(feedData.hasFailed, load);
  return (
    <>
      <Feed
        feedData={feedData}
        onRefresh={refresh}
        hasHelp
        layout={feedPage?.layout ?? undefined}
        backgroundColor={feedPage?.bgColor ?? undefined}
        backgroundImage={feedPage?.coverImageId}
        dayMonthYearDateFormat={dateTimeSettings.dayMonthYearDateFormat}
        timeFormat={dateTimeSettings.timeFormat}
        messageProps={messageProps}
        ListHeaderComponent={advertisements}
      />
      {GENERATING_SCREENSHOTS && (
        <ScreenshotButton testId="dailyProgramButton" onPress={() => openProgramme(tabBarNav)} />
      )}
    </>
  );
}
