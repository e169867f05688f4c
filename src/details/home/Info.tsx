import { useRoute, type ParamListBase, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { HTMLWrapper as HTML } from '../../components/html/HtmlWrapper';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Container } from '../../components/screen/Container';
import { Palette } from '../../components/theme/palette';
import { getItemById } from '../../content/queries';

/** Editors leave such paragraphs behind. */
const withoutGaps = (text: string) => text.replaceAll('<p></p>', '').replaceAll('<p><br></p>', '');

async function readText(webpageId: string, given = ''): Promise<string> {
  if (!webpageId) return withoutGaps(given);
  const page = await getItemById('Webpage', webpageId);
  return withoutGaps(page?.body || page?.html || page?.info || '');
}

/** A page of text: one of the event's web pages, or what its opener hands over. */
export function Info({ webpageId = '' }: { webpageId?: string }) {
  const { params } = useRoute<RouteProp<ParamListBase>>();
  const [text, setText] = useState('');
  const read = useEffectEvent(() =>
    readText(webpageId, (params as { body?: string } | undefined)?.body),
  );
  useEffect(() => {
    read().then(setText, () => undefined);
  }, []);
  return (
    <Container backgroundColor={Palette.WHITE}>
      {text ? <HTML html={text} useNativeRenderer={false} /> : <ActivityIndicator />}
    </Container>
  );
}
