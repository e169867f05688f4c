import { StyleSheet } from 'react-native';
import { Touchable, type TouchableProps } from './Touchable';

/** Can be pressed 10 points beyond its content, which keeps its place. */
export function ExtendedTapAreaButton({ style, ...props }: TouchableProps) {
  return <Touchable pressedOpacity={1} {...props} style={[styles.around, style]} />;
}

const REACH = 10;

const styles = StyleSheet.create({
  around: { padding: REACH, marginTop: -REACH, marginLeft: -REACH },
});
