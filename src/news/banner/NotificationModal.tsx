/*
 * Shows a message at once as the notification brought it and swaps in the whole text when that has
 * loaded. Above it, a strip can name the event and offer to open it. Button and links both end in
 * the same `open`, which reports whether the event is open now: the button reaches it through
 * `leaveForms`, so that typed input is asked about first, and links hand it to `openMessageLink`.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import type { Timed } from '../../app/dates/eventClock';
import { ErrorService } from '../../app/ErrorService';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { getDateTimeSettingsSelector, isEventInstalled } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { leaveForms } from '../../app/typedForms';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { Image } from '../../components/images/Image';
import { Container } from '../../components/screen/Container';
import { LargeText, MediumText } from '../../components/text/texts';
import { radii, readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { FONT_FAMILY_CABIN_MEDIUM } from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import { openInstalledEvent } from '../../installing/opening/openInstalledEvent';
import type { SocietyGridEntry } from '../../society/societyState';
import type { Announcement } from '../feed/feedState';
import { Message } from '../feed/Message';
import { openMessageLink } from '../feed/openMessageLink';

export type NotificationModalParams = {
  message?: Announcement;
  /** What a reminder is about. */
  timedItem?: Timed;
  /** Brings the whole message, of which `message` is the beginning. */
  loadMessage?: () => Promise<Announcement | undefined>;
  /** The event that the message belongs to. */
  eventDetails?: SocietyGridEntry;
  /**
   * Has no effect without `eventDetails`.
   */
  showEventInfo?: boolean;
  /**
   * Only decides whether the strip has a button. Links do not look at it.
   */
  showOpenEvent?: boolean;
  /**
   * Called only when the event has really been opened, not after a refusal or an error.
   */
  customActionAfterEventIsOpened?: () => void;
};

function useOpenEvent({ eventDetails, customActionAfterEventIsOpened }: NotificationModalParams) {
  const [isOpening, setIsOpening] = useState(false);
  const open = async () => {
    // A call without an event, or during another one, answers false, just like a failed opening,
    // so callers need not tell these apart.
    if (!eventDetails?.id || isOpening) return false;
    setIsOpening(true);
    try {
      const isOpen = await openInstalledEvent({ ...eventDetails, id: eventDetails.id });
      // After success `isOpening` stays set and the button disabled. If the event was not opened
      // without an error being thrown, the button is released for another try.
      if (isOpen) customActionAfterEventIsOpened?.();
      else setIsOpening(false);
      return isOpen;
    } catch (error) {
      // The error is reported here and does not reach the caller, who only gets false.
      setIsOpening(false);
      ErrorService.handleDBError({ error, context: 'Open the event of a notification' });
      return false;
    }
  };
  return { open, isOpening };
}

/** Begins with what the notification said. */
function useWholeMessage({ message, loadMessage }: NotificationModalParams) {
  const [whole, setWhole] = useState<Announcement>();
  // An effect event sees the latest `loadMessage` without being a dependency, so a new function
  // with every render does not load again. Without `loadMessage` the whole chain is skipped,
  // `then` included.
  const load = useEffectEvent(() => loadMessage?.().then(setWhole));
  const id = message?._id;
  // Runs at the start and whenever another message comes in. `void` keeps the promise from being
  // returned, as React would take a returned value for a cleanup function.
  useEffect(() => void load(), [id]);
  // If "b" has replaced "a" by the time the text of "a" arrives, the ids differ and the short "b"
  // stays. The short one also stays when loading brings nothing.
  return whole?._id === id ? whole : message;
}

type EventStripProps = { event: SocietyGridEntry; onOpen?: () => void; isOpening: boolean };

function EventStrip({ event, onOpen, isOpening }: EventStripProps) {
  const { colors } = useTheme();
  // Follows the store, so the button is disabled as soon as the event is no longer installed.
  const isInstalled = useSelector((state: AppState) => isEventInstalled(state, event.id));
  return (
    <View style={styles.strip}>
      <Image source={{ uri: event.icon }} style={styles.icon} />
      <View style={styles.from}>
        <MediumText text={`${translate('notificationOpenEventMessageFromLabel')}:`} />
        <LargeText text={event.name} style={styles.name} />
        {onOpen && (
          <DefaultButton
            filled
            rounded
            title={translate('notificationOpenEventButtonTitle')}
            tintColor={colors.mutiActionBarBtn}
            disabled={isOpening || !isInstalled}
            onPress={onOpen}
          />
        )}
      </View>
    </View>
  );
}

/** One news message or announcement in full, and the way to its event. */
export function NotificationModal() {
  const params = useRouteParams<'NotificationModal'>();
  const { eventDetails, showEventInfo, showOpenEvent, timedItem } = params;
  // The whole message has the same id as its beginning, and `Message` is keyed by that id. It
  // therefore stays mounted when the text grows and starts afresh only for another message.
  const message = useWholeMessage(params);
  const { dayMonthYearDateFormat, timeFormat } = useSelector(getDateTimeSettingsSelector);
  const { open, isOpening } = useOpenEvent(params);
  useNavigationModalOptions({ title: '', headerShadowVisible: false });
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      {showEventInfo && eventDetails && (
        <EventStrip
          event={eventDetails}
          onOpen={showOpenEvent ? () => void leaveForms(open) : undefined}
          isOpening={isOpening}
        />
      )}
      {message && (
        <Message
          key={message._id}
          fullScreen
          isFullWidth
          message={message}
          timedItem={timedItem}
          timeFormat={`${dayMonthYearDateFormat}, ${timeFormat}`}
          handleOnLinkPress={(_, url) => void openMessageLink(url, eventDetails, open)}
        />
      )}
    </Container>
  );
}

const styles = StyleSheet.create({
  strip: {
    ...readableColumn,
    flexDirection: 'row',
    gap: spacing.l,
    padding: spacing.l,
  },
  icon: { width: 88, height: 88, borderRadius: radii.m },
  from: { flex: 1, gap: spacing.s, justifyContent: 'center' },
  name: { fontFamily: FONT_FAMILY_CABIN_MEDIUM },
});
