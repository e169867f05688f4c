/*
 * Asks for consent to terms and lets the reader open them from the prompt. Opening them hides the
 * panel first; the screen is opened from the hidden callback, and the prompt comes back when the
 * reader returns. The panel therefore hides for two reasons, and isReading tells them apart.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { featureCalls } from '../../app/featureCalls';
import { navigationRef, NavigationService } from '../../app/NavigationService';
import { withScheme } from '../../app/requests/linkAddress';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../buttons/DefaultButton';
import { spacing } from '../theme/layout';
import { useTheme } from '../theme/ThemeProvider';
import { ModalPanel } from './ModalPanel';
import { PromptButtons } from './PromptButtons';
import { PromptText } from './PromptText';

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
  // True from the press on the link until the reader is back. It hides the panel although the
  // caller still has isVisible set, and keeps onModalHide from being called for that detour.
  const [isReading, setIsReading] = useState(false);
  const title = translate('termTitle');
  // Prompts stand above every screen, also above the one that shows the terms.
  const read = async () => {
    await openAndReturn(withScheme(termUrl), title);
    // Shows the prompt again, provided the caller still wants it visible.
    setIsReading(false);
  };
  return (
    <ModalPanel
      isVisible={isVisible && !isReading}
      label={title}
      onRequestClose={props.onCancelPress}
      onHidden={() => (isReading ? void read() : onModalHide?.())}
    >
      <PromptText title={title} text={translate('termURLText')} />
      {!!termUrl && (
        <DefaultButton
          noBorder
          type="clear"
          icon="open-in-new"
          tintColor={tintColor || colors.contrast}
          title={translate('termButtonTitle')}
          titleStyle={styles.buttonTitle}
          containerStyle={styles.open}
          buttonStyle={styles.openBox}
          onPress={() => setIsReading(true)}
        />
      )}
      <PromptButtons
        tintColor={tintColor}
        buttons={[
          { title: translate('cancelBtnText'), onPress: () => props.onCancelPress?.() },
          {
            title: translate('acceptBtnText'),
            kind: 'main',
            // Only reports the answer; the panel stays until the caller changes isVisible.
            onPress: () => props.onAcceptPress?.(),
          },
        ]}
      />
    </ModalPanel>
  );
}

/** Settles once the screen that was in front before is in front again. */
async function openAndReturn(url: string, title: string): Promise<void> {
  // A route's key belongs to one opened screen, so another screen of the same name is not mistaken
  // for this one.
  const start = NavigationService.getCurrentRoute()?.key;
  const isBack = () => NavigationService.getCurrentRoute()?.key === start;
  // A failure to open is swallowed, as the prompt would otherwise stay hidden with isReading still
  // true.
  await featureCalls.navigateToUrl(url, title).catch(() => undefined);
  // If the front screen has not changed, there may be no navigation event to wait for, so it
  // settles at once.
  if (isBack()) return;
  await new Promise<void>((resolve) => {
    // Moves between other screens also arrive here and are passed over. On the return the listener
    // is taken off before the promise settles.
    const stop = navigationRef.addListener('state', () => {
      if (!isBack()) return;
      stop();
      resolve();
    });
  });
}

const styles = StyleSheet.create({
  open: { marginTop: spacing.s },
  openBox: { paddingHorizontal: 0 },
  buttonTitle: { fontSize: 15 },
});
