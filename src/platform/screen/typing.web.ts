/*
 * Judges by the focused element alone; checkboxes and radio buttons do not count.
 */
import type { isTyping as Phone } from './typing';

const FIELDS = 'textarea, iframe, [contenteditable], input:not([type=checkbox], [type=radio])';

export const isTyping: typeof Phone = () => !!document.activeElement?.matches(FIELDS);
