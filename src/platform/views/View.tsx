import { useContext } from 'react';
import StyleSheet from 'react-native-web/dist/exports/StyleSheet';
import IsInText from 'react-native-web/dist/exports/Text/TextAncestorContext';
import { useElement, type ElementProps } from './useElement';

/**
 * Stands in for the web library's box (metro.config.js), which sets up fourteen hooks for each: a
 * screen has hundreds, and few need more than a style.
 */
export default function View(props: ElementProps) {
  const isInText = useContext(IsInText);
  return useElement(props.href ? 'a' : 'div', props, {
    children: props.children,
    base: isInText ? styles.inText$raw : styles.view$raw,
    style: props.style,
  });
}

const box = {
  alignContent: 'flex-start',
  alignItems: 'stretch',
  backgroundColor: 'transparent',
  border: '0 solid black',
  boxSizing: 'border-box',
  display: 'flex',
  flexBasis: 'auto',
  flexDirection: 'column',
  flexShrink: 0,
  listStyle: 'none',
  margin: 0,
  minHeight: 0,
  minWidth: 0,
  padding: 0,
  position: 'relative',
  textDecoration: 'none',
  zIndex: 0,
};

const styles = StyleSheet.create({
  view$raw: box,
  inText$raw: { ...box, display: 'inline-flex' },
});
