/*
 * Shows a card with the latest message of the event's feed and a way to the whole feed. Mounting
 * the card or changing the event dispatches a load, and the card then follows data, loading and
 * error in the store. `LegacyNews` chooses what to draw from these three, and the small components
 * below it each draw one outcome.
 */
import { createElement, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { readDate } from '../../app/dates/deviceTime';
import { useEventClock } from '../../app/dates/getEventClock';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { NavigationService } from '../../app/NavigationService';
import { getNetworkInfo } from '../../app/requests/networkState';
import { getCurrentEvent, getDateTimeSettingsSelector } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { LargeText, MediumText, SmallText } from '../../components/text/texts';
import { getBlackOrWhiteCalculated, getReadableColor } from '../../components/theme/colors';
import { elevation, radii, spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { Announcement } from '../../news/feed/feedState';
import { Message } from '../../news/feed/Message';
import { loadEventNewsFeed } from '../../news/feed/newsActions';
import { device } from '../../platform/device/device';

const getFeed = ({ feed }: AppState) => feed.event;

/**
 * The message travels as a ready element in the modal's params. `timeFormat` here is the joined
 * date and time pattern that `Latest` builds, not the time alone.
 */
function openMessage(message: Announcement, timeFormat: string): void {
  NavigationService.navigate({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    params: {
      title: translate('announcements'),
      children: createElement(Message, { message, timeFormat, fullScreen: true }),
    },
  });
}

const openAll = () =>
  NavigationService.navigate({
    screenName: 'EventNewsFeed',
    params: { title: translate('announcements'), legacyMenu: true },
  });

/** The newest message of the event, and the way to the others. */
export function LegacyNews() {
  const { data, isLoading, error } = useSelector(getFeed);
  const { id } = useSelector(getCurrentEvent);
  const dispatch = useAppDispatch();
  // Nothing is asked for until the current event has an id; a change of id loads again.
  useEffect(() => {
    if (id) void dispatch(loadEventNewsFeed(id));
  }, [dispatch, id]);
  // Takes the first entry that isn't deleted, which is the newest only as long as the feed is kept
  // newest first.
  const latest = data.find(({ deleted }) => !deleted);
  const hasFailed = !!error;
  useRetry(hasFailed, () => dispatch(loadEventNewsFeed(id, false)));
  // Exactly one of the three states is drawn. Without a message, a running load gives the spinner,
  // an ended one with an error gives `Failure`, and one without gives `Latest` with its empty
  // text. A known message stays visible even while a reload runs or after it fails.
  return (
    <View style={styles.card}>
      {device.isTablet && <Band />}
      {/* What is known shows while the news are on their way. */}
      {!latest && isLoading && <ActivityIndicator />}
      {!latest && !isLoading && hasFailed && <Failure />}
      {(latest || (!isLoading && !hasFailed)) && <Latest message={latest} />}
    </View>
  );
}

function Failure() {
  // Compared with `false` itself, so a connection state that isn't known yet reads as a failed
  // request and not as a missing network.
  const isOffline = useSelector(getNetworkInfo).isConnected === false;
  const text = translate(isOffline ? 'warningNoNetworkTitle' : 'fetchEventNewsError');
  return <MediumText text={text} style={styles.message} />;
}

function Band() {
  const { primary = '' } = useTheme().colors;
  // Worked out from the band's own background, as each event may bring another primary colour.
  const color = getBlackOrWhiteCalculated(primary);
  return (
    <View style={[styles.band, { backgroundColor: primary }]}>
      <LargeText
        role="heading"
        aria-level={2}
        text={translate('latest_announcements')}
        style={{ color }}
      />
    </View>
  );
}

/**
 * Without a message the layout stays the same, but both touchables are disabled and show their
 * empty texts.
 */
function Latest({ message }: { message?: Announcement }) {
  const { dayMonthYearDateFormat, timeFormat } = useSelector(getDateTimeSettingsSelector);
  const { contrast } = useTheme().colors;
  // One pattern serves both the card and the opened message, so the date reads alike in both.
  const format = `${dayMonthYearDateFormat}, ${timeFormat}`;
  const isEmpty = !message;
  const clock = useEventClock();
  return (
    <>
      <Touchable
        disabled={isEmpty}
        onPress={() => message && openMessage(message, format)}
        style={styles.message}
      >
        <LargeText text={message?.subject ?? translate('announcementsEmptyMessage')} />
        {message && (
          <SmallText withOpacity text={clock.textAt(readDate(message.date).valueOf(), format)} />
        )}
      </Touchable>
      <Touchable disabled={isEmpty} onPress={openAll} style={styles.all}>
        <MediumText
          text={translate(
            isEmpty ? 'announcementsEmptyMessageButton' : 'announcementsSeeAllMessages',
          )}
          style={{ color: isEmpty ? Palette.BLACK_54 : getReadableColor(contrast) }}
        />
      </Touchable>
    </>
  );
}

/**
 * `overflow` clips the band to the card's rounded corners. `Failure` shares the `message` style
 * with `Latest`, so its minimum height holds for both.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    overflow: 'hidden',
    borderRadius: radii.s,
    backgroundColor: Palette.WHITE,
    ...elevation.card,
  },
  band: { padding: spacing.m, paddingHorizontal: spacing.l },
  message: { minHeight: 96, padding: spacing.l, gap: spacing.s },
  all: {
    minHeight: TOUCH_TARGET,
    justifyContent: 'center',
    paddingHorizontal: spacing.l,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Palette.GRAY1,
  },
});
