import { getDocument, GlobalWorkerOptions, type PDFDocumentProxy } from 'pdfjs-dist';
import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet } from 'react-native';
import { isWebAddress } from '../pages/webFrame';
import { PdfPage, sizeOf, type PageSize } from './PdfPage';
import type { PdfViewProps } from './pdfViewTypes';

// Documents are read beside the page, so scrolling stays smooth.
GlobalWorkerOptions.workerPort ??= new Worker(
  new URL('pdfjs-dist/build/pdf.worker.min.mjs', import.meta.url),
);

const WIDEST_PAGE = 1000;

type Loaded = { document: PDFDocumentProxy; firstPage: PageSize };

/**
 * Many servers let only the browser itself read their documents, or send a page around them. One
 * that answers with an error has none.
 */
const mayBrowserShow = (url: string, error: Error) =>
  navigator.onLine && isWebAddress(url) && error.name !== 'ResponseException';

function useDocument({ url, onLoad, onError }: PdfViewProps) {
  const [loaded, setLoaded] = useState<Loaded>();
  const calls = useRef({ onLoad, onError });
  useEffect(() => {
    calls.current = { onLoad, onError };
  });
  useEffect(() => {
    const task = getDocument({ url });
    let shown = true;
    const load = async () => {
      const document = await task.promise;
      if (shown) calls.current.onLoad?.(document.numPages);
      const firstPage = sizeOf(await document.getPage(1));
      if (shown) setLoaded({ document, firstPage });
    };
    load().catch((error) => shown && calls.current.onError?.(mayBrowserShow(url, error)));
    return () => {
      shown = false;
      void task.destroy();
    };
  }, [url]);
  return loaded;
}

/** The document's pages below each other, each drawn while it is near the screen. */
export default function PdfView(props: PdfViewProps) {
  const loaded = useDocument(props);
  const [width, setWidth] = useState(0);
  const [scroller, setScroller] = useState<ComponentRef<typeof ScrollView> | null>(null);
  const count = props.singlePage ? 1 : (loaded?.document.numPages ?? 0);
  return (
    <ScrollView
      ref={setScroller}
      tabIndex={0}
      style={[styles.scroll, !props.singlePage && styles.ground]}
      contentContainerStyle={loaded ? styles.pages : styles.waiting}
      onLayout={({ nativeEvent: { layout } }) => setWidth(Math.min(layout.width, WIDEST_PAGE))}
    >
      {!loaded && <ActivityIndicator color={props.color} accessibilityLabel="Loading" />}
      {loaded &&
        scroller &&
        width > 0 &&
        Array.from({ length: count }, (_, i) => (
          <PdfPage
            key={i}
            {...loaded}
            number={i + 1}
            width={width}
            scroller={scroller as unknown as HTMLElement}
          />
        ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  scroll: { width: '100%', flex: 1 },
  // Sets the white pages apart.
  ground: { backgroundColor: '#ebedf0' },
  pages: { gap: 8, alignItems: 'center' },
  waiting: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
