import { StyleSheet } from 'react-native';

import { DefaultButton } from '../../components/buttons/DefaultButton';
import { Palette } from '../../components/theme/palette';

type ProfileButtonProps = {
  title: string;
  icon?: string;
  /** "main": what most people are here for. "refusal": the way out of a request. */
  look?: 'main' | 'refusal' | 'other';
  disabled?: boolean;
  onPress: () => void;
};

/** One of the buttons below a member's name; those of a row share its width. */
export function ProfileButton({ look = 'other', ...button }: ProfileButtonProps) {
  const isOther = look === 'other';
  return (
    <DefaultButton
      {...button}
      filled
      noBorder={isOther}
      isCancel={look === 'refusal'}
      tintColor={isOther ? Palette.GRAY0 : undefined}
      disableContainerDefaultStyle
      containerStyle={styles.box}
    />
  );
}

const styles = StyleSheet.create({ box: { flex: 1 } });
