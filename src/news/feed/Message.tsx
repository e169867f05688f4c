/*
 * Draws a news message or a reminder, as a card in a list or as a page of its own, and keeps track
 * of its reading. Message shows the announcement that it was given at once and, if asked to,
 * fetches the server's version through useNewest and puts it in its place. Only the full-screen
 * form counts as reading: it takes one analytics sample when it appears and has the entry removed
 * from the notification centre as soon as the text is whole. MessageCard and MessageText lay out
 * whichever version is current.
 */
import { memo, useCallback, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { readDate } from '../../app/dates/deviceTime';
import type { Timed } from '../../app/dates/eventClock';
import { getMomentLocale } from '../../app/dates/momentLocale';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { isGone } from '../../app/requests/httpClient';
import { getCurrentEvent, getIsEventLevel, getSocietyEventData } from '../../app/selectors';
import { store, type AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { getVideoDetailsFromUrl } from '../../app/texts/videos';
import { getIsAuthenticated } from '../../auth/authState';
import { Card } from '../../components/cards/Card';
import { HTMLWrapper as HTML, type HtmlProps } from '../../components/html/HtmlWrapper';
import { Icon } from '../../components/icons/Icon';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { isWide, readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { useClockOf } from '../../content/useClockOf';
import { notificationsApi } from '../centre/notificationsApi';
import type { Announcement } from './feedState';
import { newsApi } from './newsApi';
import { openMessageLink } from './openMessageLink';

export type MessageProps = Pick<
  HtmlProps,
  'linksColor' | 'handleOnLinkPress' | 'readAllTintColor'
> & {
  message: Announcement;
  /** A reminder's session or meeting: its start stands where the date of news does. */
  timedItem?: Timed;
  /** The whole text, on a screen of its own. */
  fullScreen?: boolean;
  isFullWidth?: boolean;
  /** Shows it as the server has it by now. */
  shouldRequestFromApi?: boolean;
  timeFormat?: string;
  /** While no event is open; an open event brings its own. */
  dateLocale?: string;
  onReadAllPress?: () => void;
  onCardPress?: () => void;
  /** Of the button below, which shows with `submit`. */
  onPress?: () => void;
  submit?: boolean;
  submitLabel?: string;
  containerStyle?: StyleProp<ViewStyle>;
  coverSectionStyle?: StyleProp<ViewStyle>;
};

/** Tells how often a message is read. */
function useReadingSample({ _id, event, subject }: Announcement, isRead: boolean) {
  const take = useEffectEvent(() => {
    if (!isRead) return;
    // Without an event the key ownerId is left out altogether, not sent as undefined.
    const given = { value: null, ...(event && { ownerId: event }) };
    void AnalyticsService.addSample('announcement', String(_id), given, {
      announcementTitle: subject,
    });
  });
  // The empty list gives one sample for each mounting, however often the message renders or its
  // text is replaced. The effect event still reads the props of the latest render.
  useEffect(() => take(), []);
}

/** What has been read leaves the notification centre. */
const removeEntry =
  ({ notificationId, read }: Announcement): AppThunk =>
  (_, getState) => {
    // There is nothing to remove for a message that didn't come from the centre or whose entry is
    // already read, and the call needs a signed-in user.
    if (!notificationId || read || !getIsAuthenticated(getState())) return;
    const eventId = getCurrentEvent(getState()).id;
    const removed = { ids: [Number(notificationId)], eventId };
    // Nobody waits for the answer. After a failure the entry stays and can go at the next reading.
    notificationsApi.removeNotificationsByIds(removed).catch(() => undefined);
  };

function useRemovedEntry(message: Announcement, isRead: boolean) {
  const dispatch = useAppDispatch();
  // As an effect event it sees the current message without being a dependency. The effect below
  // thus runs when isRead changes, and a new message object alone sends no second removal.
  const remove = useEffectEvent(() => void dispatch(removeEntry(message)));
  useEffect(() => {
    if (isRead) remove();
  }, [isRead]);
}

/** Stale-while-revalidate: what is known shows at once; the server may take its time. */
function useNewest(message: Announcement, shouldLoad = false) {
  // Loading depends on the id alone, so a render with a new object for the same message doesn't
  // ask the server again.
  const id = message._id;
  /** Without an answer the server has it no more. */
  const [asked, setAsked] = useState<{ id: string; answer?: Announcement }>();
  const [hasFailed, setHasFailed] = useState(false);
  // Both outcomes are handled in the one `then`, so callers can drop the promise without a catch
  // of their own.
  const load = useCallback(
    () =>
      newsApi.getAnnouncementById(id).then(
        (answer) => {
          setAsked({ id, answer });
          setHasFailed(false);
        },
        (error) => {
          // A message that is gone counts as answered: the known text stays, and no failure is
          // shown. Any other error leaves `asked` untouched, so an earlier answer remains in use
          // next to the notice of the failure.
          if (isGone(error)) setAsked({ id });
          setHasFailed(!isGone(error));
        },
      ),
    [id],
  );
  useEffect(() => {
    if (shouldLoad) void load();
  }, [load, shouldLoad]);
  useRetry(shouldLoad && hasFailed, load);
  // The state outlives a change of message. If 'n1' was answered and the id is now 'n2', that
  // answer is ignored and the given 'n2' shows until its own arrives.
  const known = asked?.id === id ? asked : undefined;
  // An answer with an empty body doesn't push out the known message, yet it does count as whole.
  // If nothing is to be loaded, the given message is whole from the start.
  return {
    newest: known?.answer?.body ? known.answer : message,
    isWhole: !shouldLoad || !!known,
    hasFailed,
    load,
  };
}

/** By the clock of the event that it comes from; the society's news by the device's. */
function useDateLine({ message, timedItem, timeFormat = '', dateLocale }: MessageProps) {
  const isEventLevel = useSelector(getIsEventLevel);
  const clock = useClockOf(message.event);
  // Comes after the hooks, which have to run in the same order at every render. While there is no
  // clock, both ways give undefined and the card has no date line.
  if (timedItem) return clock?.textOf(timedItem, timeFormat);
  const locale = isEventLevel ? undefined : getMomentLocale(dateLocale);
  return clock?.textAt(readDate(message.date).valueOf(), timeFormat, locale);
}

/** The notification centre has messages of every event, which is known once they are loaded. */
const openLink = ({ event }: Announcement, url: string) =>
  openMessageLink(url, getSocietyEventData(store.getState(), event) ?? undefined);

function MessageText(props: MessageProps) {
  const { message, fullScreen, onReadAllPress, linksColor, shouldRequestFromApi } = props;
  // A message that is fetched anew may belong to an event other than the open one, so its links
  // are opened with the data of its own event. A handler from the parent still goes first.
  const openFromCentre =
    shouldRequestFromApi && ((_: unknown, url: string) => void openLink(message, url));
  return (
    <HTML
      html={message.body}
      previewMode={!fullScreen}
      readAllLabel={translate('announcementsReadMore')}
      readAllTintColor={props.readAllTintColor}
      readAllCustomAction={onReadAllPress}
      readAllCustomActionOverridesImplementation
      handleOnLinkPress={props.handleOnLinkPress ?? openFromCentre}
      {...(linksColor && { linksColor })}
    />
  );
}

/** A news message: its beginning in a list, or the whole. */
export const Message = memo(function Message(props: MessageProps) {
  const { message, fullScreen = false, shouldRequestFromApi } = props;
  const { newest, isWhole, hasFailed, load } = useNewest(message, shouldRequestFromApi);
  // This and the next line take the message as it was given, not the newest: notificationId and
  // read were put on it by openNews, from the entry in the centre. The removal waits for isWhole,
  // because a first part from the centre is not yet the message read.
  useReadingSample(message, fullScreen);
  useRemovedEntry(message, fullScreen && isWhole);
  // The newest message follows the spread and so replaces the one in the props. A failure is
  // reported below the known text, which stays readable.
  return (
    <>
      <MessageCard {...props} message={newest} />
      {hasFailed && <NotLoaded showImage={false} onRefresh={() => void load()} />}
    </>
  );
});

function MessageCard(props: MessageProps) {
  const { message, fullScreen = false } = props;
  const { colors, dimensions } = useTheme();
  const dateLine = useDateLine(props);
  const { mediaVideoRaw, mediaVideoEmbed, pinned } = message;
  // The address decides whether there is a video; an embed alone shows none.
  const video = mediaVideoRaw ? getVideoDetailsFromUrl(mediaVideoRaw, mediaVideoEmbed) : undefined;
  // `props` already hold the newest message here, so the title, the date line and the text change
  // together. The cover stands beside the text only in a list in a wide window. The parent's
  // styles come last in their arrays and therefore win.
  return (
    <Card
      big
      title={message.subject}
      preTitle={dateLine}
      TitleIcon={pinned && <Icon name="pin" type="material-community" color={colors.contrast} />}
      video={video?.source}
      videoType={video?.type}
      autoHeight={!video?.source}
      cover={message.mediaImage}
      coverResizeMode="contain"
      isCoverBeside={!fullScreen && isWide(dimensions.width)}
      coverSectionStyle={[fullScreen && styles.square, props.coverSectionStyle]}
      descriptionCustomComponent={!!message.body && <MessageText {...props} />}
      submit={props.submit}
      submitLabel={props.submitLabel}
      fullScreen={fullScreen}
      isFullWidth={props.isFullWidth}
      onCardPress={props.onCardPress}
      onPress={props.onPress}
      containerStyle={[fullScreen ? styles.page : styles.card, props.containerStyle]}
    />
  );
}

/**
 * `card` keeps messages apart in a list, while `page` is the single column of the full screen,
 * whose cover has no rounded corners at the top.
 */
const styles = StyleSheet.create({
  card: { marginTop: spacing.l, marginHorizontal: spacing.l },
  page: {
    ...readableColumn,
    backgroundColor: Palette.WHITE,
  },
  square: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
});
