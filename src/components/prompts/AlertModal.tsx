import { StyleSheet, View } from 'react-native';
import { DefaultButton, type DefaultButtonProps } from '../buttons/DefaultButton';
import { MediumText } from '../text/texts';
import { spacing } from '../theme/layout';
import { FONT_FAMILY_SYSTEM, textStyles } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';
import { ModalPanel } from './ModalPanel';

type AlertModalProps = {
  isVisible?: boolean;
  onModalHide?: () => void;
  title: string;
  subtitle: string;
  buttons?: { title: string; onPress: () => void; props?: Partial<DefaultButtonProps> }[];
  tintColor?: string;
};

/** A message with buttons; the caller shows and hides it. */
export function AlertModal(props: AlertModalProps) {
  const { isVisible = false, title, subtitle, buttons = [], tintColor } = props;
  const { colors } = useTheme();
  return (
    <ModalPanel isVisible={isVisible} label={title || subtitle} onHidden={props.onModalHide}>
      {title !== '' && <MediumText text={title} style={textStyles.largeTextSemibold} />}
      {subtitle !== '' && <MediumText text={subtitle} style={styles.text} />}
      <View style={styles.buttons}>
        {buttons.map((button) => (
          <DefaultButton
            key={button.title}
            rounded
            filled
            tintColor={tintColor || colors.contrast}
            title={button.title}
            onPress={button.onPress}
            titleStyle={styles.buttonTitle}
            {...button.props}
          />
        ))}
      </View>
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  text: { marginTop: spacing.s },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s, marginTop: spacing.l },
  buttonTitle: { fontFamily: FONT_FAMILY_SYSTEM },
});
