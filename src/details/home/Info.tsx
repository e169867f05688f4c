import { useEffect, useEffectEvent, useState } from 'react';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { HTMLWrapper as HTML } from '../../components/html/HtmlWrapper';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Container } from '../../components/screen/Container';
import { Palette } from '../../components/theme/palette';
import { readText } from './webpageText';

/** A page of text: one of the event's web pages, or what its opener hands over. */
export function Info({ webpageId = '' }: { webpageId?: string }) {
  const { body } = useRouteParams<'info'>();
  const [text, setText] = useState('');
  const read = useEffectEvent(() => readText(webpageId, body));
  useEffect(() => {
    read().then(setText, () => undefined);
  }, []);
  return (
    <Container backgroundColor={Palette.WHITE}>
      {text ? <HTML html={text} useNativeRenderer={false} /> : <ActivityIndicator />}
    </Container>
  );
}
