import type { KeyboardEvent } from 'react';

import { NavigationService } from '../app/NavigationService';

/** Nobody should drop out of a call by it. */
const CALLS = ['VirtualRoom', 'ModeratedSession', 'RoundTable'];

const isField = (element: Element) => !!element.closest('input, textarea, [contenteditable=true]');

/** Closes a modal screen as the browser's back button does. What is being typed is not at risk. */
export function leaveByEscape(event: KeyboardEvent) {
  const target = event.target as Element;
  // The windows over a screen are its children, too, but lie elsewhere in the document.
  const isInside = event.currentTarget.contains(target);
  if (event.key !== 'Escape' || event.defaultPrevented || !isInside || isField(target)) return;
  event.stopPropagation();
  if (!CALLS.includes(NavigationService.getCurrentRouteName() ?? '')) history.back();
}
