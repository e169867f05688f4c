import { useEffect } from 'react';
import type { SystemBarProps } from './SystemBar';

/** Browsers colour their own bar, and that of an installed page, after this mark. */
export function SystemBar({ color }: SystemBarProps) {
  useEffect(() => {
    const mark = document.querySelector<HTMLMetaElement>('meta[name=theme-color]') ?? newMark();
    // The browser answers to each change, even to the same colour.
    if (mark.content !== color) mark.content = color;
  }, [color]);
  return null;
}

function newMark(): HTMLMetaElement {
  const mark = document.createElement('meta');
  mark.name = 'theme-color';
  document.head.append(mark);
  return mark;
}
