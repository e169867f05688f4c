import { Text, type TextProps } from 'react-native';

type TextLinkProps = Omit<TextProps, 'onPress' | 'role'> & { href?: string; onPress: () => void };

/** A link within a text. Its address lets the browser's keyboard get there; the app opens it. */
export function TextLink({ href = '#', onPress, ...props }: TextLinkProps) {
  const press = (event: { preventDefault?: () => void }) => {
    event.preventDefault?.();
    onPress();
  };
  return <Text {...props} {...{ href }} role="link" onPress={press} />;
}
