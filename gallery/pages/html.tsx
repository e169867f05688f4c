import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { HTMLWrapper, type HtmlProps } from '../../src/components/html/HtmlWrapper';
import type { Examples } from '../examples';
import { attacks, programme, table, welcome } from '../sampleTexts';

/** Tells where a tapped link would lead. */
function Example({ height, ...props }: HtmlProps & { height?: number }) {
  const [link, setLink] = useState('');
  return (
    <View style={{ height }}>
      <HTMLWrapper {...props} handleOnLinkPress={(_event, url) => setLink(url)} />
      {!!link && <Text>{`Opens ${link}`}</Text>}
    </View>
  );
}

export const html: Examples = {
  'Information page': () => <Example html={welcome} />,
  Lists: () => <Example html={programme} />,
  Table: () => <Example html={table} />,
  Preview: () => <Example html={welcome} previewMode modalTitle="Welcome" />,
  'By another user': () => <Example writtenByUser html={table + attacks} />,
  'Page of its own': () => (
    <View style={styles.page}>
      <Example html={welcome + table} useNativeRenderer={false} height={700} />
    </View>
  ),
  'Hostile text': () => <Example html={attacks} />,
  'Hostile text in a page of its own': () => (
    <Example html={attacks} useNativeRenderer={false} height={300} />
  ),
};

const styles = StyleSheet.create({ page: { marginHorizontal: -16 } });
