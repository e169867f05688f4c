/*
 * Lists the notifications from the store and refreshes them whenever the screen gains focus or the
 * list is pulled down. The actions put their results into the store, from which the list and the
 * failure flag are read. Only `isRefreshing` is kept here, and it decides together with that flag
 * what an empty list shows. After a failure, `useRetry` gets a quieter way to load again.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState, type ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { ImageAssets } from '../../components/images/ImageAssets';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
import { ErrorBoundary } from '../../components/screen/ErrorBoundary';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { readableColumn } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { PullToRefresh } from '../../platform/screen/PullToRefresh';
import { loadNotifications, refreshNotifications } from './notificationActions';
import { NotificationItem } from './NotificationItem';
import {
  getHasNotificationsFailed,
  getNotificationsSelector,
  type NotificationEntry,
} from './notificationState';

/** Those that the device itself adds have no id. */
const keyOf = ({ id, type, params }: NotificationEntry) =>
  id === undefined ? `${type} ${String(params?.timeslotId)}` : String(id);

const Divider = () => <View style={styles.divider} />;

function NothingUnread() {
  return (
    <EmptyView
      imageSource={ImageAssets.happeningNoSessions}
      subtitle={translate('noNotificationsMessage')}
      showTapToRefresh={false}
      style={styles.empty}
    />
  );
}

/** What the bell leads to. */
export function NotificationCenter() {
  const notifications = useSelector(getNotificationsSelector);
  const hasFailed = useSelector(getHasNotificationsFailed);
  // Starts as true, so that a list still empty before the first load does not claim that there is
  // nothing unread.
  const [isRefreshing, setIsRefreshing] = useState(true);
  const dispatch = useAppDispatch();
  // Has to stay the same function between renders. The focus effect runs again when its callback
  // changes, and as each refresh sets state and so renders, a new function every time would
  // refresh without end.
  const refresh = useCallback(async () => {
    setIsRefreshing(true);
    await dispatch(refreshNotifications());
    setIsRefreshing(false);
  }, [dispatch]);
  // The promise is dropped because the effect may only return a cleanup function or nothing.
  useFocusEffect(useCallback(() => void refresh(), [refresh]));
  // Off during a refresh, so that the two do not load at the same time. It leaves `isRefreshing`
  // alone, so no spinner shows for it.
  useRetry(hasFailed && !isRefreshing, () => dispatch(loadNotifications()));
  useNavigationModalOptions({ title: translate('notificationsTitle') });
  // Used only while the list is empty. A failure comes first, even during a new refresh; otherwise
  // a running refresh leaves the space blank, and only a finished one says that there is nothing.
  let nothing: ReactElement | undefined;
  if (hasFailed) nothing = <NotLoaded onRefresh={() => void refresh()} style={styles.empty} />;
  else if (!isRefreshing) nothing = <NothingUnread />;
  // Every item has its own error boundary with nothing in its place, so one that cannot be drawn
  // disappears and the others stay.
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      <FlatList
        data={notifications}
        keyExtractor={keyOf}
        renderItem={({ item }) => (
          <ErrorBoundary instead={null}>
            <NotificationItem notification={item} />
          </ErrorBoundary>
        )}
        ItemSeparatorComponent={Divider}
        ListEmptyComponent={nothing}
        refreshControl={
          <PullToRefresh refreshing={isRefreshing} onRefresh={() => void refresh()} />
        }
        contentContainerStyle={readableColumn}
      />
    </Container>
  );
}

/**
 * The divider is as thin a line as the screen can draw.
 */
const styles = StyleSheet.create({
  divider: { height: StyleSheet.hairlineWidth, backgroundColor: Palette.GRAY1 },
  empty: { paddingTop: 60 },
});
