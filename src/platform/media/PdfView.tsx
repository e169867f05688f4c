/*
 * Shows a document from a file on the device, found in the event's folder or loaded into it. A
 * spinner stands until the file's address is known; then the renderer takes over. Its first page
 * report becomes `onLoad`, and its failure deletes the file before `onError` is called.
 */
import { File } from 'expo-file-system';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';
import { sha256Hex } from '../storage/encoding';
import { keepFile } from '../storage/keepFile';
import { folderOfDocuments } from './keptDocuments';
import { PdfRenderer } from './PdfRenderer';
import type { PdfViewProps } from './pdfViewTypes';

/** The renderer reads files of the device only. */
async function localFile(url: string, eventId: string, cache: boolean) {
  // A hash has the same length for every address and no characters that a file name can't hold.
  const name = `${await sha256Hex(url)}.pdf`;
  const folder = folderOfDocuments(eventId);
  const file = new File(folder, name);
  // Without `cache` an existing file is passed over and the document is loaded again under the
  // same name.
  if (cache && file.exists) return file.uri;
  return keepFile(url, folder, name);
}

export default function PdfView(props: PdfViewProps) {
  const { url, eventId, cache = true, singlePage, color, onLoad, onError } = props;
  const { width } = useWindowDimensions();
  const [source, setSource] = useState<string>();
  const reported = useRef(false);
  const fail = useEffectEvent(() => onError?.());
  useEffect(() => {
    // Each run of the effect has its own flag, so a slow answer for a former address can't replace
    // the present one.
    let shown = true;
    reported.current = false;
    localFile(url, eventId, cache).then(
      (file) => shown && setSource(file),
      () => shown && fail(),
    );
    return () => {
      shown = false;
    };
  }, [url, eventId, cache]);

  // Only the renderer calls this, and it is mounted only with a source, so `source` is set here.
  const giveUp = () => {
    // What can't be drawn is no document, but perhaps a network's page: the next try loads it anew.
    const file = new File(source!);
    // Two views of one address share a file, so the other may have deleted it already.
    if (file.exists) file.delete();
    onError?.();
  };
  if (!source) {
    return (
      <View style={[styles.waiting, { width }]}>
        <ActivityIndicator color={color} accessibilityLabel="Loading" />
      </View>
    );
  }
  return (
    <PdfRenderer
      source={source}
      singlePage={singlePage}
      onError={giveUp}
      onPageChange={(_, pageCount) => {
        // Later reports come from turning pages and must not count as loading again.
        if (!reported.current) onLoad?.(pageCount);
        reported.current = true;
      }}
      // Android counts pages only in a view that has a size.
      style={[styles.document, !singlePage && styles.ground, { width }]}
    />
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // Sets the white pages apart.
  ground: { backgroundColor: '#ebedf0' },
  document: { flex: 1, minHeight: 1, backgroundColor: 'transparent' },
});
