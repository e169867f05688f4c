import { useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../icons/Icon';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

type RightGroupProps = {
  leftIcon: string;
  leftIconOnPress: () => unknown;
  rightComponent: ReactNode;
  color?: string;
  accessibilityLabel?: string;
};

/** A header icon that acts once, and again only after its action has failed. */
export function RightGroup(props: RightGroupProps) {
  const [disabled, setDisabled] = useState(false);
  // A second tap can come before the disabled icon is drawn.
  const isActing = useRef(false);
  const act = async () => {
    if (isActing.current) return;
    isActing.current = true;
    setDisabled(true);
    try {
      await props.leftIconOnPress();
    } catch {
      isActing.current = false;
      setDisabled(false);
    }
  };
  return (
    <View style={styles.row}>
      <Icon
        name={props.leftIcon}
        color={props.color ?? Palette.BLACK_87}
        onPress={() => void act()}
        disabled={disabled}
        hitSlopLeft
        accessibilityLabel={props.accessibilityLabel}
      />
      {props.rightComponent}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.l },
});
