/*
 * Shows one text in whichever state its read has reached: undefined while it runs, null after a
 * failure, an empty string when there is nothing to show, and otherwise HTML. The text comes from
 * readText, which uses the route's body when webpageId is empty.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { translate } from '../../app/texts/TranslationService';
import { HTMLWrapper as HTML } from '../../components/html/HtmlWrapper';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Container } from '../../components/screen/Container';
import { EmptyPage } from '../../components/screen/EmptyPage';
import { EmptyView } from '../../components/screen/EmptyView';
import { Palette } from '../../components/theme/palette';
import { readText } from './webpageText';

/** A page of text: one of the event's web pages, or what its opener hands over. */
export function Info({ webpageId = '' }: { webpageId?: string }) {
  const { body } = useRouteParams<'info'>();
  /** null: it could not be read. */
  const [text, setText] = useState<string | null>();
  const read = useEffectEvent(() => readText(webpageId, body));
  // Runs on mount, so a page that stays mounted keeps its first text even if webpageId or the
  // route's body changes. The second handler matters: without it a failed read would leave the
  // indicator on screen.
  useEffect(() => {
    read().then(setText, () => setText(null));
  }, []);
  return (
    <Container backgroundColor={Palette.WHITE}>
      {text === undefined && <ActivityIndicator />}
      {text === null && (
        <EmptyView title={translate('screenErrorMessage')} showTapToRefresh={false} />
      )}
      {text === '' && <EmptyPage />}
      {!!text && <HTML html={text} useNativeRenderer={false} />}
    </Container>
  );
}
