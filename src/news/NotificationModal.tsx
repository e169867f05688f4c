/*
 * Shows one message in full, with a strip above it that names the event it came from and may offer
 * to open that event. The button in the strip and the links in the message share one `open`
 * function and its `isOpening` flag. A link is first checked against the event that is open now:
 * it is refused with an alert, or followed, if need be after the message's event has been opened.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { ErrorService } from '../app/ErrorService';
import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useRouteParams } from '../app/hooks/useRouteParams';
import { getCurrentEvent, getDateTimeSettingsSelector, isEventInstalled } from '../app/selectors';
import type { AppState } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { DefaultButton } from '../components/buttons/DefaultButton';
import { useNavigationModalOptions } from '../components/header/useNavigationModalOptions';
import { Image } from '../components/images/Image';
import { Container } from '../components/screen/Container';
import { LargeText, MediumText } from '../components/text/texts';
import { radii, readableColumn, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { FONT_FAMILY_CABIN_MEDIUM } from '../components/theme/textStyles';
import { useTheme } from '../components/theme/ThemeProvider';
import { installEventFromRealm } from '../content/eventActions';
import { toEventRecord } from '../installing/opening/eventEntry';
import { showAlert } from '../platform/dialogs/dialog';
import { checkIfLinkIsQZ } from '../society/links/linkTarget';
import { navigateToUrl } from '../society/links/navigateToUrl';
import type { SocietyGridEntry } from '../society/societyState';
import type { Announcement } from './feedState';
import { Message } from './Message';

export type NotificationModalParams = {
  message?: Announcement;
  /** The event that the message belongs to. */
  eventDetails?: SocietyGridEntry;
  /**
   * Has no effect without `eventDetails`, as the strip needs an event to show.
   */
  showEventInfo?: boolean;
  /**
   * Decides two things: whether the strip has a button, and whether an internal link opens the
   * event before it is followed.
   */
  showOpenEvent?: boolean;
  /**
   * Runs once the event has been opened, and is left out when that fails.
   */
  customActionAfterEventIsOpened?: () => void;
};

function useOpenEvent({ eventDetails, customActionAfterEventIsOpened }: NotificationModalParams) {
  const dispatch = useAppDispatch();
  const [isOpening, setIsOpening] = useState(false);
  const open = async () => {
    // Without an event id there is nothing to open, and a second press while the first is under
    // way is ignored.
    if (!eventDetails?.id || isOpening) return;
    setIsOpening(true);
    try {
      // The id is given again because the check above proves it present to the compiler only for
      // the property itself, not for the whole object.
      const event = toEventRecord({ ...eventDetails, id: eventDetails.id });
      await dispatch(installEventFromRealm({ event }));
      customActionAfterEventIsOpened?.();
    } catch (error) {
      // Only a failure makes the button usable again. After success the flag stays set, so the
      // same event is not opened twice from here.
      setIsOpening(false);
      ErrorService.handleDBError({ error, context: 'Open the event of a notification' });
    }
  };
  return { open, isOpening };
}

/**
 * With a single button and `cancelable` off, Android's back button or a touch outside does not
 * dismiss it, so the user has to confirm.
 */
const showSwitchAlert = () =>
  showAlert(
    translate('notificationSwitchEventsAlertTitle'),
    translate('notificationSwitchEventsAlertMessage'),
    [{ text: translate('notificationSwitchEventsAlertConfirm') }],
    { cancelable: false },
  );

/** Links into an event work only inside it. */
function useLinks(params: NotificationModalParams, openEvent: () => Promise<void>) {
  const currentEventId = useSelector(getCurrentEvent).id;
  const eventId = params.eventDetails?.id;
  return async (url: string) => {
    const isInternal = await checkIfLinkIsQZ(url);
    // With event "a" open and a message of event "b", an internal link stops here with the alert.
    // With no event open, or with "b" itself open, it goes on, and external links are never held
    // back.
    if (isInternal && currentEventId && eventId && eventId !== currentEventId) {
      showSwitchAlert();
      return;
    }
    // Awaited, so that the event has had its turn before the link into it is followed.
    if (isInternal && params.showOpenEvent) await openEvent();
    await navigateToUrl(url);
  };
}

type EventStripProps = { event: SocietyGridEntry; onOpen?: () => void; isOpening: boolean };

function EventStrip({ event, onOpen, isOpening }: EventStripProps) {
  const { colors } = useTheme();
  // Read from the store, so the button follows along when the event is installed or removed while
  // the message shows.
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
  const { message, eventDetails, showEventInfo, showOpenEvent } = params;
  const { dayMonthYearDateFormat, timeFormat } = useSelector(getDateTimeSettingsSelector);
  // Links get the same `open` as the button, so that both heed one `isOpening`.
  const { open, isOpening } = useOpenEvent(params);
  const openLink = useLinks(params, open);
  useNavigationModalOptions({ title: '', headerShadowVisible: false });
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      {showEventInfo && eventDetails && (
        <EventStrip
          event={eventDetails}
          onOpen={showOpenEvent ? () => void open() : undefined}
          isOpening={isOpening}
        />
      )}
      {message && (
        <Message
          fullScreen
          isFullWidth
          message={message}
          timeFormat={`${dayMonthYearDateFormat}, ${timeFormat}`}
          handleOnLinkPress={(_, url) => void openLink(url)}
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
