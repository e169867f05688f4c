import { memo, useState, type ReactElement } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Container } from '../../components/screen/Container';
import { EmptyPage } from '../../components/screen/EmptyPage';
import { ErrorBoundary } from '../../components/screen/ErrorBoundary';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { isWide, radii, readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { readImageAddress } from '../../content/queries/images';
import { PullToRefresh } from '../../platform/screen/PullToRefresh';
import { CoverComponent, type CoverSource } from './CoverComponent';
import type { Announcement, Feed as FeedData } from './feedState';
import { Message, type MessageProps } from './Message';
import { showMessage } from './showMessage';

type FeedProps = {
  /**
   * isLoading and hasFailed matter only while `data` is empty: news that are already there stay in
   * view during a reload and after a failed one.
   */
  feedData: Pick<FeedData, 'data' | 'isLoading'> & { hasFailed: boolean };
  onRefresh: () => Promise<unknown>;
  /** Explains the app of an event while there are no news. */
  hasHelp?: boolean;
  ListHeaderComponent?: ReactElement;
  /** Further props of every message; they win. */
  messageProps?: Partial<MessageProps>;
  /** "regular" leaves the cover in view above the first message. */
  layout?: string;
  backgroundColor?: string;
  backgroundImage?: CoverSource | null;
  dayMonthYearDateFormat?: string;
  timeFormat?: string;
  /** Instead of the two above. */
  dateTimeFormat?: string;
  dateLocale?: string;
};

/** Above the first message, where the cover is low. */
const WIDE_COVER_GAP = 104;

/**
 * A function, so that the texts are translated when the list renders and not when the module
 * loads. The fixed _id serves as its key in the list.
 */
const help = (): Announcement => ({
  _id: 'no-feed-message',
  subject: translate('noFeedTitle'),
  body: translate('noFeedContent'),
  date: '',
});

/**
 * The props are spread last, so an onCardPress, onPress or onReadAllPress from messageProps
 * replaces `open`.
 */
const FeedMessage = memo(function FeedMessage(props: MessageProps) {
  const open = () => showMessage(props);
  return (
    <Message
      submitLabel={translate('announcementsReadMore')}
      onCardPress={open}
      onPress={open}
      onReadAllPress={open}
      {...props}
    />
  );
});

function Messages(props: FeedProps & { hasCover: boolean }) {
  const { feedData, onRefresh, hasHelp, messageProps, layout = 'regular', dateLocale = '' } = props;
  const { dayMonthYearDateFormat = 'D MMM YYYY', timeFormat = 'HH:mm', dateTimeFormat } = props;
  const { width, height } = useWindowDimensions();
  const [isRefreshing, setIsRefreshing] = useState(false);
  // The flag is separate from feedData.isLoading, so the control turns for a refresh started here
  // and not for other loads. The catch lets the last line run after a failure too; without it the
  // control would turn on for good.
  const refresh = async () => {
    setIsRefreshing(true);
    await onRefresh().catch(() => undefined);
    setIsRefreshing(false);
  };
  // An empty dateTimeFormat also falls back to the pair, which by default gives 'D MMM YYYY,
  // HH:mm'. The object is new at each render, but its values are spread into FeedMessage, whose
  // memo compares them one by one.
  const shared = {
    timeFormat: dateTimeFormat || `${dayMonthYearDateFormat}, ${timeFormat}`,
    dateLocale,
    ...messageProps,
  };
  const { data, hasFailed } = feedData;
  // The gap follows the height of the window. At a height of 900 it is 200 in a narrow window and
  // 104 in a wide one; at 360 it is 80 in both.
  const coverGap = isWide(width) ? Math.min(WIDE_COVER_GAP, height / 4.5) : height / 4.5;
  const gaps = {
    paddingTop: layout === 'regular' && props.hasCover ? coverGap : spacing.l,
    paddingBottom: height / 2.7,
  };
  // Help is put in as an ordinary message, which makes the list non-empty. It has to wait until no
  // failure is known, as ListEmptyComponent, and with it the button to try again, would otherwise
  // not appear. Each message has its own error boundary: one that can't be drawn leaves a hole
  // instead of taking the list down.
  return (
    <FlatList
      data={hasHelp && !hasFailed && !data.length ? [help()] : data}
      keyExtractor={({ _id }) => _id}
      renderItem={({ item }) => (
        <ErrorBoundary instead={null}>
          <FeedMessage message={item} {...shared} />
        </ErrorBoundary>
      )}
      ListHeaderComponent={props.ListHeaderComponent}
      ListEmptyComponent={
        hasFailed ? (
          <NotLoaded onRefresh={() => void refresh()} style={styles.empty} />
        ) : (
          <EmptyPage title={translate('announcementsEmptyMessage')} style={styles.empty} />
        )
      }
      refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={() => void refresh()} />}
      contentContainerStyle={[styles.column, gaps]}
    />
  );
}

/** The news of an event or of the society, over their cover. */
export const Feed = memo(function Feed(props: FeedProps) {
  const { feedData, backgroundColor = Palette.WHITE, backgroundImage: cover } = props;
  // A number is a picture of the app itself. An id counts only if an address is found for it;
  // otherwise the gap above the first message goes together with the cover.
  const hasCover = !!cover && (typeof cover === 'number' || readImageAddress(cover) !== null);
  return (
    <Container backgroundColor={backgroundColor}>
      {hasCover && <CoverComponent source={cover} />}
      <View style={styles.layer}>
        {feedData.isLoading && !feedData.data.length ? (
          <ActivityIndicator style={styles.waiting} />
        ) : (
          <Messages {...props} hasCover={hasCover} />
        )}
      </View>
    </Container>
  );
});

/**
 * `layer` fills the whole container and follows the cover in the tree, which is what lets the news
 * scroll over the picture.
 */
const styles = StyleSheet.create({
  layer: StyleSheet.absoluteFill,
  waiting: { justifyContent: 'flex-start', paddingTop: 100 },
  column: readableColumn,
  // Like a message, above the cover.
  empty: { margin: spacing.l, borderRadius: radii.m, backgroundColor: Palette.WHITE },
});
