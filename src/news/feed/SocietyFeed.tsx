/*
 * Shows the society's news and keeps them current. On opening, the messages held on the device are
 * marked as read and then a load runs; loads write to the store, the selector takes the list from
 * there and Feed draws it. Pulling the list uses the same load action, but without the loading
 * state.
 */
import { useCallback, useEffect, useMemo } from 'react';
import { useSelector } from 'react-redux';

import { deepEqual } from '../../app/deepEqual';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { getSocietySettings } from '../../app/selectors';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { useTheme } from '../../components/theme/ThemeProvider';
import { Feed } from './Feed';
import type { FeedState } from './feedState';
import { loadSocietyNewsFeed, markAllFeedMessagesAsSeen, tellFailedRefresh } from './newsActions';

const getNews = ({ feed: { society } }: { feed: FeedState }) => ({
  data: society.data,
  isLoading: society.isLoading,
  hasFailed: !!society.error,
});

/** The society's own news. */
export function SocietyFeed() {
  const { title, layout, backgroundColor, backgroundImage } = useRouteParams<'SocietyNewsFeed'>();
  const { parentId = '', dateTimeFormat, locale } = useSelector(getSocietySettings);
  // getNews builds a new object on each call, so a comparison by reference would redraw the screen
  // after every change in the store.
  const feedData = useSelector(getNews, deepEqual);
  const { mutiActionBarBtn } = useTheme().colors;
  const dispatch = useAppDispatch();
  const messageProps = useMemo(
    () => ({ linksColor: mutiActionBarBtn, readAllTintColor: mutiActionBarBtn }),
    [mutiActionBarBtn],
  );
  const load = useCallback(
    () => dispatch(loadSocietyNewsFeed(parentId, false)),
    [dispatch, parentId],
  );
  const refresh = useCallback(async () => {
    // A failed load doesn't reject: it leaves its error in the store. The next step reads it
    // there, so it has to wait for the load to end.
    await load();
    await dispatch(tellFailedRefresh('society'));
  }, [dispatch, load]);
  useRetry(feedData.hasFailed, load);
  useNavigationScreenOptions({ title, useDefaultHeaderLeft: true });
  useEffect(() => {
    const open = async () => {
      // First, so that only what is new counts from now on.
      await dispatch(markAllFeedMessagesAsSeen());
      // With the loading state on, the device's copy is shown until the server answers.
      await dispatch(loadSocietyNewsFeed(parentId));
    };
    void open();
  }, [dispatch, parentId]);
  return (
    <Feed
      feedData={feedData}
      onRefresh={refresh}
      layout={layout}
      backgroundColor={backgroundColor}
      backgroundImage={backgroundImage}
      dateTimeFormat={dateTimeFormat}
      dateLocale={locale}
      messageProps={messageProps}
    />
  );
}
