import { StyleSheet, Text, type TextProps } from 'react-native';

type TextLinkProps = Omit<TextProps, 'onPress' | 'role'> & { href?: string; onPress: () => void };

/**
 * A link within a text: underlined, since a society's colour may be that of the text. Its address lets
 * the browser's keyboard get there; the app opens it.
 */
export function TextLink({ href = '#', onPress, style, ...props }: TextLinkProps) {
  const press = (event: { preventDefault?: () => void }) => {
    event.preventDefault?.();
    onPress();
  };
  return <Text {...props} {...{ href }} role="link" onPress={press} style={[styles.link, style]} />;
}

const styles = StyleSheet.create({ link: { textDecorationLine: 'underline' } });
