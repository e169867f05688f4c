import { useState, useSyncExternalStore } from 'react';

/** Rows from `first` up to but not including `last`. */
export type Span = { first: number; last: number };

export const covers = (outer: Span, inner: Span) =>
  outer.first <= inner.first && outer.last >= inner.last;

/** Both, or only the other one when there are rows between them. */
export const joined = (one: Span, other: Span): Span =>
  one.first <= other.last && other.first <= one.last
    ? { first: Math.min(one.first, other.first), last: Math.max(one.last, other.last) }
    : other;

/**
 * Holds the rows to draw outside React's state: a change here is drawn before the browser paints,
 * so that quick scrolling shows no gap.
 */
class DrawnSpan {
  private redraw = () => {};

  constructor(private span: Span) {}

  readonly get = (): Span => this.span;

  readonly subscribe = (redraw: () => void) => {
    this.redraw = redraw;
    return () => {
      this.redraw = () => {};
    };
  };

  set(span: Span): void {
    this.span = span;
    this.redraw();
  }
}

/** Which of `count` rows are drawn: those that `opening` names, until `span` is set. */
export function useDrawnSpan(count: number, opening: () => Span) {
  const [span] = useState(() => new DrawnSpan(opening()));
  const shown = useSyncExternalStore(span.subscribe, span.get, span.get);
  const last = Math.min(shown.last, count);
  return { span, first: Math.min(shown.first, last), last };
}
