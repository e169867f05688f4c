import type { KeyboardEvent } from 'react';
import type { ViewProps } from 'react-native';
import type { TabRole } from './tabRoles';

/** The place that a key leads to from the tab `from`. */
function placeOfKey({ key, currentTarget }: KeyboardEvent, from: number, count: number) {
  if (key === 'Home') return 0;
  if (key === 'End') return count - 1;
  if (key !== 'ArrowLeft' && key !== 'ArrowRight') return undefined;
  const isRightToLeft = getComputedStyle(currentTarget).direction === 'rtl';
  const isForward = (key === 'ArrowRight') !== isRightToLeft;
  return (from + (isForward ? 1 : count - 1)) % count;
}

function chooseByKey(event: KeyboardEvent) {
  const tabs = [...event.currentTarget.querySelectorAll<HTMLElement>('[role=tab]')];
  const from = tabs.indexOf(event.target as HTMLElement);
  const next = from < 0 ? undefined : placeOfKey(event, from, tabs.length);
  if (next === undefined) return;
  event.preventDefault();
  tabs[next]?.focus({ preventScroll: true });
  if (next !== from) tabs[next]?.click();
}

/** What makes a strip of tabs of a view: the arrow keys, Home and End choose another one. */
export const tabList: ViewProps = { role: 'tablist', ...({ onKeyDown: chooseByKey } as object) };

/**
 * What makes a tab of a button in it. Roving tabindex: the Tab key stops at the chosen one only.
 */
export const tabOf = (isChosen: boolean): TabRole => ({
  role: 'tab',
  'aria-selected': isChosen,
  tabIndex: isChosen ? 0 : -1,
});
