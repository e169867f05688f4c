/*
 * Gives the buttons of a note one look: a grey ground, a dark icon and a title in a colour based
 * on the theme's contrast.
 */
import {
  ButtonWithLeftIcon,
  type ButtonWithLeftIconProps,
} from '../../components/buttons/ButtonWithLeftIcon';
import { getReadableColor } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';

type NoteButtonProps = Pick<ButtonWithLeftIconProps, 'title' | 'onPress' | 'containerStyle'>;

export function NoteButton({ icon, ...props }: NoteButtonProps & { icon: string }) {
  // The title stands on GRAY0, so its colour is worked out against that same ground.
  const color = getReadableColor(useTheme().colors.contrast, Palette.GRAY0);
  return (
    <ButtonWithLeftIcon
      {...props}
      iconName={icon}
      iconType="material-community"
      iconColor={Palette.BLACK_87}
      iconContainerSameBackgroundColor
      bgColor={Palette.GRAY0}
      fontStyle={{ color }}
    />
  );
}
