import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable, type TouchableProps } from './Touchable';

type ExtendedTapAreaButtonProps = TouchableProps & { children: ReactNode; onPress: () => void };

/** Takes taps up to 10 points beside its content, which keeps its place. */
export function ExtendedTapAreaButton({ children, ...props }: ExtendedTapAreaButtonProps) {
  return (
    <Touchable pressedOpacity={1} {...props}>
      <View style={styles.area}>{children}</View>
    </Touchable>
  );
}

const styles = StyleSheet.create({ area: { padding: 10, marginTop: -10, marginLeft: -10 } });
