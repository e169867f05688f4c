/*
 * Keeps a browser's text area as high as its text, measuring again when `value` changes and when
 * another width wraps the lines anew.
 */
import {
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  type ComponentProps,
  type ComponentRef,
} from 'react';
import { TextInput } from 'react-native';

function fitText(area: HTMLTextAreaElement) {
  // Otherwise `scrollHeight` would not fall below the old height when text is deleted.
  area.style.height = 'auto';
  // `scrollHeight` leaves out the borders: 60 + 42 - 40 gives 62px.
  area.style.height = `${area.scrollHeight + area.offsetHeight - area.clientHeight}px`;
}

/** Browsers keep the height of a field and scroll its text inside. */
export function MultilineInput({ ref, ...props }: ComponentProps<typeof TextInput>) {
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  useImperativeHandle(ref, () => input.current!);
  useLayoutEffect(() => fitText(input.current as unknown as HTMLTextAreaElement), [props.value]);
  useEffect(() => {
    const area = input.current as unknown as HTMLTextAreaElement;
    let width = area.offsetWidth;
    const observer = new ResizeObserver(() => {
      // `fitText` changes the height, which wakes the observer too; only a new width counts.
      if (area.offsetWidth === width) return;
      width = area.offsetWidth;
      fitText(area);
    });
    observer.observe(area);
    return () => observer.disconnect();
  }, []);
  return <TextInput {...props} multiline numberOfLines={1} ref={input} />;
}
