import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { featureCalls } from '../../app/featureCalls';
import { navigationRef, NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../buttons/DefaultButton';
import { LargeText, MediumText } from '../text/texts';
import { spacing } from '../theme/layout';
import { FONT_FAMILY_CABIN_MEDIUM, FONT_FAMILY_SYSTEM } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';
import { ModalPanel } from './ModalPanel';
import { PromptButtons } from './PasswordModal';

type TermsModalProps = {
  isVisible?: boolean;
  termUrl?: string;
  tintColor?: string;
  onAcceptPress?: () => void;
  onCancelPress?: () => void;
  onModalHide?: () => void;
};

/** Asks to accept the terms of an event; the caller records the answer and hides the prompt. */
export function TermsModal(props: TermsModalProps) {
  const { isVisible = false, termUrl = '', tintColor, onModalHide } = props;
  const { colors } = useTheme();
  const [isReading, setIsReading] = useState(false);
  const title = translate('termTitle');
  // Prompts stand above every screen, also above the one that shows the terms.
  const read = async () => {
    await openAndReturn(termUrl, title);
    setIsReading(false);
  };
  return (
    <ModalPanel
      isVisible={isVisible && !isReading}
      label={title}
      onRequestClose={props.onCancelPress}
      onHidden={() => (isReading ? void read() : onModalHide?.())}
    >
      <LargeText text={title} style={styles.title} />
      <MediumText text={translate('termURLText')} style={styles.text} />
      <DefaultButton
        filled
        rounded
        tintColor={tintColor || colors.contrast}
        title={translate('termButtonTitle')}
        titleStyle={styles.buttonTitle}
        containerStyle={styles.open}
        onPress={() => setIsReading(true)}
      />
      <PromptButtons
        tintColor={tintColor}
        confirm={translate('acceptBtnText')}
        cancel={translate('cancelBtnText')}
        onConfirm={props.onAcceptPress}
        onCancel={props.onCancelPress}
      />
    </ModalPanel>
  );
}

/** Settles once the screen that was in front before is in front again. */
async function openAndReturn(url: string, title: string): Promise<void> {
  const start = NavigationService.getCurrentRoute()?.key;
  const isBack = () => NavigationService.getCurrentRoute()?.key === start;
  await featureCalls.navigateToUrl(url, title).catch(() => undefined);
  if (isBack()) return;
  await new Promise<void>((resolve) => {
    const stop = navigationRef.addListener('state', () => {
      if (!isBack()) return;
      stop();
      resolve();
    });
  });
}

const styles = StyleSheet.create({
  title: { fontFamily: FONT_FAMILY_CABIN_MEDIUM },
  text: { marginTop: spacing.s },
  open: { marginVertical: spacing.l },
  buttonTitle: { fontFamily: FONT_FAMILY_SYSTEM },
});
