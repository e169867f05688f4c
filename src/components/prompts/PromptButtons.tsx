import { StyleSheet, View } from 'react-native';
import { getTextScale } from '../../platform/screen/textSize';
import { DefaultButton, type DefaultButtonProps } from '../buttons/DefaultButton';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

export type PromptButton = {
  title: string;
  onPress: () => void;
  /** "main" is what most people want; "destructive" ends something for good. */
  kind?: 'main' | 'destructive';
  props?: Partial<DefaultButtonProps>;
};

type PromptButtonsProps = {
  buttons: PromptButton[];
  /** The society's own colour when empty. */
  tintColor?: string;
};

/** Letters at the usual text size that two buttons side by side have room for, on narrow phones fewer. */
const getRoom = (windowWidth: number) => Math.min(11, (windowWidth - 176) / 16);

/** The answers of every alert and prompt. */
export function PromptButtons({ buttons, tintColor }: PromptButtonsProps) {
  const { colors, dimensions } = useTheme();
  const room = getRoom(dimensions.width);
  const fits = ({ title }: PromptButton) => title.length * getTextScale() <= room;
  const besides = buttons.length <= 2 && buttons.every(fits);
  return (
    <View style={[styles.buttons, besides && styles.besides]}>
      {arrange(buttons, besides).map(({ title, onPress, kind, props }, index) => (
        <DefaultButton
          key={index}
          rounded
          filled={!!kind}
          tintColor={kind === 'destructive' ? Palette.RED_1 : tintColor || colors.contrast}
          title={title}
          onPress={onPress}
          containerStyle={besides ? styles.half : styles.whole}
          buttonStyle={styles.button}
          titleStyle={styles.title}
          {...props}
        />
      ))}
    </View>
  );
}

/** Of two answers the one that most people want stands on the right, or on top: always the same. */
function arrange(buttons: PromptButton[], besides: boolean): PromptButton[] {
  const [first, second] = buttons;
  if (buttons.length !== 2 || !first!.kind === !second!.kind) return buttons;
  return !first!.kind === besides ? buttons : [second!, first!];
}

const styles = StyleSheet.create({
  buttons: { gap: spacing.s, marginTop: spacing.xl },
  besides: { flexDirection: 'row' },
  half: { flex: 1 },
  whole: { alignSelf: 'stretch' },
  button: { minHeight: TOUCH_TARGET },
  title: { fontSize: 15, fontWeight: '600' },
});
