import {
  getDocument,
  GlobalWorkerOptions,
  type PDFDocumentProxy,
  type PDFPageProxy,
} from 'pdfjs-dist';
import { createElement, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import type { PdfViewProps } from './pdfViewTypes';

// Documents are read beside the page, so scrolling stays smooth.
GlobalWorkerOptions.workerPort ??= new Worker(
  new URL('pdfjs-dist/build/pdf.worker.min.mjs', import.meta.url),
);

function useDocument({ url, onLoad, onError }: PdfViewProps) {
  const [document, setDocument] = useState<PDFDocumentProxy>();
  const calls = useRef({ onLoad, onError });
  useEffect(() => {
    calls.current = { onLoad, onError };
  });
  useEffect(() => {
    const task = getDocument({ url });
    let shown = true;
    task.promise.then(
      (loaded) => {
        if (!shown) return;
        setDocument(loaded);
        calls.current.onLoad?.(loaded.numPages);
      },
      () => shown && calls.current.onError?.(),
    );
    return () => {
      shown = false;
      void task.destroy();
    };
  }, [url]);
  return document;
}

/** The document's pages below each other, each drawn when it comes near. */
export default function PdfView(props: PdfViewProps) {
  const document = useDocument(props);
  const [width, setWidth] = useState(0);
  const count = props.singlePage ? 1 : (document?.numPages ?? 0);
  return (
    <ScrollView
      tabIndex={0}
      style={[styles.scroll, !props.singlePage && styles.ground]}
      contentContainerStyle={styles.pages}
      onLayout={({ nativeEvent: { layout } }) => setWidth(layout.width)}
    >
      {!document && (
        <View style={styles.waiting}>
          <ActivityIndicator color={props.color} accessibilityLabel="Loading" />
        </View>
      )}
      {document &&
        width > 0 &&
        Array.from({ length: count }, (_, i) => (
          <Page key={i} document={document} number={i + 1} width={width} />
        ))}
    </ScrollView>
  );
}

type PageProps = { document: PDFDocumentProxy; number: number; width: number };

function Page({ document, number, width }: PageProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [page, setPage] = useState<PDFPageProxy>();
  useEffect(() => {
    let shown = true;
    document.getPage(number).then(
      (loaded) => shown && setPage(loaded),
      () => undefined, // destroyed with the screen
    );
    return () => {
      shown = false;
    };
  }, [document, number]);
  useEffect(() => {
    const element = canvas.current;
    if (!page || !element) return;
    let task: ReturnType<PDFPageProxy['render']> | undefined;
    const draw = () => {
      const scale = (width * window.devicePixelRatio) / page.getViewport({ scale: 1 }).width;
      const viewport = page.getViewport({ scale });
      element.width = viewport.width;
      element.height = viewport.height;
      task = page.render({ canvas: element, viewport });
      task.promise.catch(() => undefined); // cancelled
    };
    const observer = new IntersectionObserver(
      ([entry]) => {
        if (!entry?.isIntersecting) return;
        observer.disconnect();
        draw();
      },
      { rootMargin: '100%' },
    );
    observer.observe(element);
    return () => {
      observer.disconnect();
      task?.cancel();
    };
  }, [page, width]);

  const { width: w, height: h } = page?.getViewport({ scale: 1 }) ?? { width: 1, height: 1.41 };
  return createElement('canvas', {
    ref: canvas,
    role: 'img',
    'aria-label': `${number} / ${document.numPages}`,
    style: { width, height: (width * h) / w, display: 'block', background: '#fff' },
  });
}

const styles = StyleSheet.create({
  scroll: { width: '100%', flex: 1 },
  // Sets the white pages apart.
  ground: { backgroundColor: '#ebedf0' },
  pages: { gap: 8 },
  waiting: { minHeight: 160, alignItems: 'center', justifyContent: 'center' },
});
