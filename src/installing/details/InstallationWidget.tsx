import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';

import { getConfiguration } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import {
  FONT_FAMILY_CABIN_BOLD,
  FONT_FAMILY_SYSTEM,
  textStyles,
} from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { EventConfigurationState, EventRecord } from '../../content/eventConfigurationState';
import { INSTALLATION_STEPS } from '../../content/installing/installationSteps';
import { installer } from '../../content/installing/Installer';
import { downloadLine } from './downloadLine';
import { ProgressCircle } from './ProgressCircle';
import { retryInstallation } from './retryInstallation';

const { DOWNLOAD, IMPORT, DOWNLOAD_IMAGES } = INSTALLATION_STEPS;

function stepTitle(step: number, isUpdate: boolean): string {
  if (step === DOWNLOAD)
    return translate(isUpdate ? 'installationStepDownloadUpdate' : 'installationStepDownload');
  if (step === IMPORT) return translate('installationStepInstalling');
  return step === DOWNLOAD_IMAGES ? translate('downloading_resources') : '';
}

type StepProps = { state: EventConfigurationState; isUpdate: boolean; color: string };

function Step({ state: { progress, progressState, update }, isUpdate, color }: StepProps) {
  return (
    <View style={styles.step}>
      <ProgressCircle value={Math.trunc(progress) || 100} color={color} />
      <View style={styles.texts}>
        <Text style={styles.title} aria-live="polite">
          {stepTitle(progressState, isUpdate)}
        </Text>
        {progressState === DOWNLOAD && (
          <Text style={styles.download}>{downloadLine(progress, update.size)}</Text>
        )}
      </View>
    </View>
  );
}

type InstallationWidgetProps = {
  event: EventRecord;
  /** After the cancel of an update. */
  onUpdateCancel?: () => void;
  hideCancelInstallButton?: boolean;
};

/** How far an installation or update is, with what can be done about it. */
export function InstallationWidget(props: InstallationWidgetProps) {
  const { event, onUpdateCancel, hideCancelInstallButton = false } = props;
  const state = useSelector(getConfiguration);
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const { errorMessage, progressState, currentEvent } = state;
  const isUpdate = state.update.currentRelease > 0;
  const color = (currentEvent.id && colors.primary) || colors.mutiActionBarBtn;
  const cancel = async () => {
    await installer.cancel();
    if (isUpdate) onUpdateCancel?.();
  };
  return (
    <View style={styles.widget}>
      {errorMessage ? (
        <Text role="alert" style={styles.error}>
          {translate(errorMessage)}
        </Text>
      ) : (
        <Step state={state} isUpdate={isUpdate} color={color} />
      )}
      <View style={styles.buttons}>
        {!!errorMessage && (
          <DefaultButton
            filled
            tintColor={color}
            title={translate('retry')}
            onPress={() => void dispatch(retryInstallation(event))}
          />
        )}
        {!hideCancelInstallButton && (
          <DefaultButton
            filled
            noBorder
            tintColor={Palette.GRAY0_1}
            titleStyle={styles.cancelTitle}
            disabled={!errorMessage && progressState !== DOWNLOAD}
            title={translate(isUpdate ? 'cancelUpdate' : 'cancelInstallationTitle')}
            onPress={() => void cancel()}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  widget: { gap: spacing.l },
  step: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 18 },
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
