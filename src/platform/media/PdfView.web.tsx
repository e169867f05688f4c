/*
 * Shows a document in the browser with pdf.js. `useDocument` opens the kept copy or else the
 * address, tells the page count, and keeps what it loaded where that is wanted. The view draws
 * pages only when it has the document, the scroller's element and a measured width; until the
 * document is there it shows a spinner. A failure reaches `onError` with a flag telling whether
 * the browser itself might show the address.
 */
import {
  getDocument,
  GlobalWorkerOptions,
  type PDFDocumentLoadingTask,
  type PDFDocumentProxy,
} from 'pdfjs-dist';
import { useEffect, useEffectEvent, useState, type ComponentRef } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet } from 'react-native';
import { isWebAddress } from '../pages/webFrame';
import { findDocument, keepDocument } from './keptDocuments.web';
import { PdfPage, sizeOf, type PageSize } from './PdfPage';
import type { PdfViewProps } from './pdfViewTypes';

// Documents are read beside the page, so scrolling stays smooth.
GlobalWorkerOptions.workerPort ??= new Worker(
  new URL('pdfjs-dist/build/pdf.worker.min.mjs', import.meta.url),
);

/**
 * In a view 1600 wide the pages are 1000 wide and centred; in one 400 wide they are 400.
 */
const WIDEST_PAGE = 1000;

type Loaded = { document: PDFDocumentProxy; firstPage: PageSize };

/**
 * Many servers let only the browser itself read their documents, or send a page around them. One
 * that answers with an error has none.
 */
const mayBrowserShow = (url: string, error: Error) =>
  navigator.onLine && isWebAddress(url) && error.name !== 'ResponseException';

function useDocument({ url, eventId, cache = true, singlePage, onLoad, onError }: PdfViewProps) {
  const [loaded, setLoaded] = useState<Loaded>();
  const tellLoaded = useEffectEvent((pageCount: number) => onLoad?.(pageCount));
  const fail = useEffectEvent((error: Error) => onError?.(mayBrowserShow(url, error)));
  useEffect(() => {
    // Declared outside `load` so that the cleanup can destroy a task that is still loading.
    let task: PDFDocumentLoadingTask | undefined;
    let shown = true;
    const load = async () => {
      const kept = cache ? await findDocument(eventId, url) : undefined;
      // The cleanup may have run during the search. A task started after it would never be
      // destroyed.
      if (!shown) return;
      task = getDocument(kept ? { data: kept } : { url });
      const document = await task.promise;
      if (shown) tellLoaded(document.numPages);
      // Of a preview nobody has read the rest.
      if (cache && !kept && !singlePage) void keep(document).catch(() => undefined);
      // One page's size is enough to lay out the others, which learn their own when they come
      // near.
      const firstPage = sizeOf(await document.getPage(1));
      if (shown) setLoaded({ document, firstPage });
    };
    // Declared after `load` but before it is called. `getData` waits for the whole document, so
    // the first page doesn't wait for this.
    const keep = async (document: PDFDocumentProxy) =>
      keepDocument(eventId, url, new Uint8Array(await document.getData()));
    // Destroying a task makes its promise fail; `shown` is false by then, so leaving is not told
    // as an error.
    load().catch((error) => shown && fail(error));
    return () => {
      shown = false;
      void task?.destroy();
    };
  }, [url, eventId, cache, singlePage]);
  return loaded;
}

/** The document's pages below each other, each drawn while it is near the screen. */
export default function PdfView(props: PdfViewProps) {
  const loaded = useDocument(props);
  const [width, setWidth] = useState(0);
  // State and not a ref, because the pages can be rendered only after the element has arrived,
  // which takes another render.
  const [scroller, setScroller] = useState<ComponentRef<typeof ScrollView> | null>(null);
  // A preview has one page, however many the document holds.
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
