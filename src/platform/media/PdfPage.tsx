import type { PDFDocumentProxy, PDFPageProxy } from 'pdfjs-dist';
import { createElement, useEffect, useRef, useState, type RefObject } from 'react';

export type PageSize = { width: number; height: number };

type PageProps = {
  document: PDFDocumentProxy;
  /** Stands in for this page's size until it is near. */
  firstPage: PageSize;
  number: number;
  width: number;
  scroller: HTMLElement;
};

/** What the canvases of phones can hold. */
const MOST_PIXELS = 16_000_000;
const REST = 200;

export function sizeOf(page: PDFPageProxy): PageSize {
  const { width, height } = page.getViewport({ scale: 1 });
  return { width, height };
}

/**
 * One page of a document in a browser. Lazy: only near the screen it holds a drawing, and its
 * memory.
 */
export function PdfPage(props: PageProps) {
  const { document, firstPage, number, width, scroller } = props;
  const box = useRef<HTMLElement>(null);
  const isNear = useIsNear(box, scroller);
  const density = useDensity(box, scroller, isNear);
  const [size, setSize] = useState(firstPage);

  useEffect(() => {
    if (!isNear) return;
    const drawing = new AbortController();
    const draw = async () => {
      const page = await document.getPage(number);
      setSize(sizeOf(page));
      const canvas = await drawPage(page, width * density, drawing.signal);
      // The former drawing stays until then.
      if (!drawing.signal.aborted) show(box.current, canvas);
    };
    draw().catch(() => undefined); // cancelled, or the document went with its screen
    return () => drawing.abort();
  }, [document, number, width, isNear, density]);

  useEffect(() => {
    const place = box.current;
    if (!isNear || !place) return;
    return () => {
      show(place);
      void document.getPage(number).then(
        (page) => page.cleanup(),
        () => undefined,
      );
    };
  }, [document, number, isNear]);

  return createElement('div', {
    ref: box,
    role: 'img',
    'aria-label': `${number} / ${document.numPages}`,
    style: { width, height: (width * size.height) / size.width, background: '#fff' },
  });
}

function show(box: HTMLElement | null, ...drawings: HTMLCanvasElement[]) {
  const former = [...(box?.querySelectorAll('canvas') ?? [])];
  box?.replaceChildren(...drawings);
  // Phones keep the memory of a canvas for a while after it has gone.
  for (const canvas of former) canvas.width = 0;
}

async function drawPage(page: PDFPageProxy, pixels: number, signal: AbortSignal) {
  const viewport = page.getViewport({ scale: pixels / sizeOf(page).width });
  const canvas = window.document.createElement('canvas');
  canvas.width = viewport.width;
  canvas.height = viewport.height;
  canvas.style.cssText = 'display: block; width: 100%; height: 100%';
  const task = page.render({ canvas, viewport });
  signal.addEventListener('abort', () => task.cancel());
  await task.promise;
  return canvas;
}

/** True from one screen before the page is seen to one screen after. */
function useIsNear(box: RefObject<HTMLElement | null>, scroller: HTMLElement) {
  const [isNear, setIsNear] = useState(false);
  useEffect(() => {
    const observer = new IntersectionObserver(
      (entries) => setIsNear(entries.at(-1)!.isIntersecting),
      { root: scroller, rootMargin: '100%' },
    );
    observer.observe(box.current!);
    return () => observer.disconnect();
  }, [box, scroller]);
  return isNear;
}

/** Pixels a point. More for a page that two fingers have enlarged, once they rest. */
function useDensity(box: RefObject<HTMLElement | null>, scroller: HTMLElement, isNear: boolean) {
  const [density, setDensity] = useState(window.devicePixelRatio);
  useEffect(() => {
    const view = window.visualViewport;
    if (!isNear || !view) return;
    let timer: ReturnType<typeof setTimeout>;
    const look = () => setDensity(densityAt(box.current!.getBoundingClientRect(), view));
    const lookLater = () => {
      clearTimeout(timer);
      timer = setTimeout(look, REST);
    };
    const moves = [
      [view, 'resize'],
      [view, 'scroll'],
      [scroller, 'scroll'],
    ] as const;
    for (const [target, name] of moves) target.addEventListener(name, lookLater, { passive: true });
    look();
    return () => {
      clearTimeout(timer);
      for (const [target, name] of moves) target.removeEventListener(name, lookLater);
    };
  }, [box, scroller, isNear]);
  return density;
}

function densityAt(page: DOMRect, view: VisualViewport) {
  const isSeen = page.bottom > view.offsetTop && page.top < view.offsetTop + view.height;
  const wanted = window.devicePixelRatio * (isSeen ? view.scale : 1);
  return Math.min(wanted, Math.sqrt(MOST_PIXELS / (page.width * page.height)));
}
