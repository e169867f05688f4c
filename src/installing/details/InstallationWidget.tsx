/*
 * Shows how one event's installation stands, as a running step or as an error text, above the
 * buttons for retry and cancel. The state comes from the store through a selector; taps go out to
 * `retryInstallation` and the installer. While a widget is mounted, it also marks its installation
 * as awaited, unless a different event is open. The list `watched` is shared by all mounted
 * widgets, so that one of them can leave without ending the wait of another.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';

import { getCurrentEvent } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { getVisibleColor } from '../../components/theme/colors';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import {
  FONT_FAMILY_CABIN_BOLD,
  FONT_FAMILY_SYSTEM,
  textStyles,
} from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { EventRecord } from '../../content/eventConfigurationState';
import {
  getInstallation,
  installationChanged,
  type Installation,
} from '../../content/installing/installationsState';
import { INSTALLATION_STEPS } from '../../content/installing/installationSteps';
import { installer } from '../../content/installing/Installer';
import { downloadLine } from './downloadLine';
import { stepTitle } from '../stepTitle';
import { ProgressCircle } from './ProgressCircle';
import { retryInstallation } from './retryInstallation';

/**
 * The last step that can still be cancelled, and the one with a line about its bytes.
 */
const { DOWNLOAD } = INSTALLATION_STEPS;

type StepProps = { installation: Installation; color: string };

/**
 * A progress of 0 is falsy, so the spinner turns until the first percent is reported. The circle
 * gets whole percents while the download line keeps the fraction: at 37.8 the circle shows 37 and
 * the line says 75.6%, since the download ends at 50.
 */
function Step({ installation, color }: StepProps) {
  const { progress, size, step } = installation;
  return (
    <View style={styles.step}>
      {progress ? (
        <ProgressCircle value={Math.trunc(progress)} color={getVisibleColor(color)} />
      ) : (
        <ActivityIndicator style={styles.spinner} />
      )}
      <View style={styles.texts}>
        <Text style={styles.title} aria-live="polite">
          {stepTitle(installation)}
        </Text>
        {step === DOWNLOAD && <Text style={styles.download}>{downloadLine(progress, size)}</Text>}
      </View>
    </View>
  );
}

/** Ids of events, once for each widget: an event that is being left still shows one. */
const watched: string[] = [];

/** The event opens by itself only for someone who still looks at its progress. */
function useAwaited(eventId: string) {
  const { id: openEvent } = useSelector(getCurrentEvent);
  const dispatch = useAppDispatch();
  // True when no event is open, or when the open event is the one being updated. Inside a
  // different event the widget registers nothing, so it leaves `isAwaited` alone.
  const canOpen = !openEvent || openEvent === eventId;
  useEffect(() => {
    if (!canOpen) return;
    watched.push(eventId);
    dispatch(installationChanged({ eventId, isAwaited: true }));
    return () => {
      // Removes a single entry, and does so before the check below. With two widgets of one event
      // the list goes from [A, A] to [A], and the event stays awaited; when the second leaves,
      // nothing is left and the flag becomes false.
      watched.splice(watched.indexOf(eventId), 1);
      dispatch(installationChanged({ eventId, isAwaited: watched.includes(eventId) }));
    };
  }, [dispatch, eventId, canOpen]);
}

type InstallationWidgetProps = {
  event: EventRecord;
  /** After the cancel of an update. */
  onUpdateCancel?: () => void;
  /**
   * Hides the cancel button only; after an error the retry button still shows.
   */
  hideCancelInstallButton?: boolean;
};

/** How far an installation or update is, with what can be done about it. */
export function InstallationWidget(props: InstallationWidgetProps) {
  const { event, onUpdateCancel, hideCancelInstallButton = false } = props;
  const installation = useSelector((state: AppState) => getInstallation(state, event.id));
  const { id: openEvent } = useSelector(getCurrentEvent);
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  useAwaited(event.id);
  // Has to stay below the hooks, which must run in the same order on each render, with or without
  // an installation.
  if (!installation) return null;
  // An error keeps cancel enabled at any step; without one, the button goes off as soon as the
  // step is past the download.
  const { error, isUpdate, step } = installation;
  // With no event open the id is empty, which leads to the second colour; so does a theme without
  // a primary colour.
  const color = (openEvent && colors.primary) || colors.mutiActionBarBtn;
  // `isUpdate` is the value of the render that drew the button, so it doesn't depend on what the
  // store holds after the cancel. The callback runs only once the installer has finished
  // cancelling.
  const cancel = async () => {
    await installer.cancel(event.id);
    if (isUpdate) onUpdateCancel?.();
  };
  return (
    <View style={styles.widget}>
      {error ? (
        <Text role="alert" style={styles.error}>
          {translate(error)}
        </Text>
      ) : (
        <Step installation={installation} color={color} />
      )}
      <View style={styles.buttons}>
        {!!error && (
          <DefaultButton
            filled
            tintColor={color}
            title={translate('retry')}
            onPress={() => void dispatch(retryInstallation(event.id))}
          />
        )}
        {!hideCancelInstallButton && (
          <DefaultButton
            filled
            noBorder
            tintColor={Palette.GRAY0_1}
            titleStyle={styles.cancelTitle}
            disabled={!error && step > DOWNLOAD}
            title={translate(isUpdate ? 'cancelUpdate' : 'cancelInstallationTitle')}
            onPress={() => void cancel()}
          />
        )}
      </View>
    </View>
  );
}

/**
 * `step` and `error` share a minimum height of 40, which is two lines of the error text at 20
 * each. The buttons therefore keep their place when a short error replaces the step.
 */
const styles = StyleSheet.create({
  widget: { gap: spacing.l },
  step: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 18 },
  // As large as the circle.
  spinner: { flexGrow: 0, width: 32 },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: FONT_FAMILY_CABIN_BOLD, fontSize: 17, color: Palette.BLACK },
  download: {
    ...textStyles.smallText,
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    color: Palette.BLACK,
  },
  error: {
    minHeight: 40,
    fontFamily: FONT_FAMILY_SYSTEM,
    fontSize: 14,
    lineHeight: 20,
    color: Palette.BLACK_87,
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  cancelTitle: { fontFamily: FONT_FAMILY_SYSTEM, fontWeight: '500' },
});
