import { memo } from 'react';
import { Text, type StyleProp, type TextStyle } from 'react-native';

import { TextLink } from '../../components/links/TextLink';
import { openLinkInNativeBrowser } from '../../links/openLinkInNativeBrowser';

/** The odd parts are addresses. Stops before the sentence's own signs. */
const ADDRESS = /((?:https?:\/\/|\bwww\.)[^\s<>"]*[^\s<>"'.,;:!?)\]])/i;

/** What others write is text; only the addresses of web pages in it can be opened. */
export const MessageText = memo(function MessageText(props: {
  text: string;
  style?: StyleProp<TextStyle>;
}) {
  const parts = props.text.split(ADDRESS);
  return (
    <Text style={props.style}>
      {parts.length === 1
        ? props.text
        : parts.map((part, place) => (place % 2 ? <Address key={place} text={part} /> : part))}
    </Text>
  );
});

function Address({ text }: { text: string }) {
  const url = /^http/i.test(text) ? text : `https://${text}`;
  return (
    <TextLink href={url} onPress={() => void openLinkInNativeBrowser({ url })}>
      {text}
    </TextLink>
  );
}
