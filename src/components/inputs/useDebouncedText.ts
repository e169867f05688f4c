import { useEffect, useRef } from 'react';

/** How long a search waits for the next letter. */
const TYPING_DELAY = 1000;

/**
 * Debounce: calls `submit` with a text at once, or with a typed one after a pause in the typing.
 */
export function useDebouncedText(submit: (text: string) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const submitNow = (text: string) => {
    clearTimeout(timer.current);
    submit(text);
  };
  const type = (text: string) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => submit(text), text ? TYPING_DELAY : 0);
  };
  return { type, submit: submitNow };
}
