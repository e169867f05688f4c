/*
 * Draws text as an element of the page through `useElement`, and settles here the tag, the styles
 * and the press handler. A context tells whether the text lies inside another one: then it is a
 * `span` that inherits font and colour, otherwise a `div` with the full defaults. A link becomes
 * an `a` in both cases.
 */
import { useContext, type MouseEvent, type ReactNode } from 'react';
import StyleSheet from 'react-native-web/dist/exports/StyleSheet';
import IsInText from 'react-native-web/dist/exports/Text/TextAncestorContext';
import { useElement, type ElementProps } from './useElement';

type Press = (event: MouseEvent) => void;

type TextProps = ElementProps & {
  numberOfLines?: number;
  onClick?: Press;
  onPress?: Press;
  selectable?: boolean;
};

/**
 * Holds for strings, numbers, null and arrays of these at any depth: `['Hi ', 3, null]` passes,
 * while an element in the array fails it. Such children hold no nested text that would read the
 * context, so its provider is left out.
 */
const isLetters = (children: ReactNode): boolean =>
  Array.isArray(children) ? children.every(isLetters) : typeof children !== 'object' || !children;

/** What is pressed inside a text is not the text around it. */
const pressOf = ({ onClick, onPress }: TextProps): Press | undefined =>
  onClick ??
  (onPress &&
    ((event) => {
      // Only `onPress` is stopped here. An `onClick` takes precedence and is handed on unchanged,
      // so its event still bubbles.
      event.stopPropagation();
      onPress(event);
    }));

/** Stands in for the web library's text, for the same reason as `View`. */
export default function Text(props: TextProps) {
  // 0 sets no limit, 1 takes the one-line ellipsis, and 2 or more take the line clamp.
  const { children, numberOfLines: lines = 0, selectable } = props;
  const isInText = useContext(IsInText);
  // Later styles win: the caller's `style` can override the defaults and the line limits, but not
  // `selectable` or the pointer of a pressable text.
  return useElement(props.href ? 'a' : isInText ? 'span' : 'div', props, {
    children: isInText || isLetters(children) ? children : <IsInText value>{children}</IsInText>,
    // The browser finds the writing direction in the letters.
    dir: props.dir ?? (isInText ? undefined : 'auto'),
    onClick: pressOf(props),
    style: [
      lines > 1 && { WebkitLineClamp: lines },
      isInText ? styles.inner$raw : styles.text$raw,
      lines === 1 && styles.oneLine,
      lines > 1 && styles.lines,
      props.style,
      selectable !== undefined && (selectable ? styles.selectable : styles.notSelectable),
      !!props.onPress && styles.pressable,
    ],
  });
}

const text = {
  backgroundColor: 'transparent',
  border: '0 solid black',
  boxSizing: 'border-box',
  color: 'black',
  display: 'inline',
  font: '14px System',
  listStyle: 'none',
  margin: 0,
  padding: 0,
  position: 'relative',
  textAlign: 'start',
  textDecoration: 'none',
  whiteSpace: 'pre-wrap',
  wordWrap: 'break-word',
};

/**
 * The library compiles a key ending in `$raw` to one class for the whole object, ranked below
 * ordinary styles, so these override it.
 */
const styles = StyleSheet.create({
  text$raw: text,
  inner$raw: {
    ...text,
    color: 'inherit',
    font: 'inherit',
    textAlign: 'inherit',
    whiteSpace: 'inherit',
  },
  oneLine: {
    maxWidth: '100%',
    overflow: 'hidden',
    textOverflow: 'ellipsis',
    whiteSpace: 'nowrap',
    wordWrap: 'normal',
  },
  lines: {
    display: '-webkit-box',
    maxWidth: '100%',
    overflow: 'clip',
    textOverflow: 'ellipsis',
    WebkitBoxOrient: 'vertical',
  },
  selectable: { userSelect: 'text' },
  notSelectable: { userSelect: 'none' },
  pressable: { cursor: 'pointer' },
});
