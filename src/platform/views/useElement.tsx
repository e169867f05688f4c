/*
 * Turns props in the manner of React Native into an element of the page. `useElement` sorts the
 * props, then takes one of two ways: an element that needs only styles gets its class names, from
 * a cache where possible, and the others go through the library's conversion. Props for layout or
 * gestures mount a `Follower` next to the element, which finds it through the ref that `useHost`
 * fills. Elements without such props are spared its hooks.
 */
import { useMemo, useRef, type ReactNode, type Ref, type RefObject } from 'react';
import StyleSheet from 'react-native-web/dist/exports/StyleSheet';
import UIManager from 'react-native-web/dist/exports/UIManager';
import AccessibilityUtil from 'react-native-web/dist/modules/AccessibilityUtil';
import createDOMProps from 'react-native-web/dist/modules/createDOMProps';
import * as forwarded from 'react-native-web/dist/modules/forwardedProps';
import useElementLayout from 'react-native-web/dist/modules/useElementLayout';
import useResponderEvents from 'react-native-web/dist/modules/useResponderEvents';

export type ElementProps = {
  [name: string]: unknown;
  children?: ReactNode;
  ref?: Ref<Element>;
  style?: unknown;
};

/**
 * These two travel separately, `children` through `own` and `ref` through `useHost`, so they must
 * not be copied as page properties.
 */
const { children, ref, ...defaults } = forwarded.defaultProps;

/** What goes on to the page, once the library has put it into the page's words. */
const FOR_PAGE: Record<string, unknown> = {
  ...defaults,
  ...forwarded.accessibilityProps,
  ...forwarded.clickProps,
  ...forwarded.focusProps,
  ...forwarded.keyboardProps,
  ...forwarded.mouseProps,
  ...forwarded.touchProps,
  href: true,
  lang: true,
  onScroll: true,
  onWheel: true,
  pointerEvents: true,
};

/**
 * Matches `onResponderMove` and `onMoveShouldSetResponderCapture`, for example, but not
 * `onScroll`.
 */
const LEADS_GESTURES = /^on(Responder|.*ShouldSetResponder)/;

/** Does what few elements need: tells their place, and lets them lead gestures. */
function Follower({ host, props }: { host: RefObject<Element | null>; props: ElementProps }) {
  const handlers = Object.entries(props).filter(([name]) => LEADS_GESTURES.test(name));
  useElementLayout(host, props.onLayout);
  useResponderEvents(host, Object.fromEntries(handlers));
  return null;
}

/**
 * React Native code calls these methods on a ref, so `useHost` puts them on the page's element
 * itself.
 */
const measuresOf = (element: Element): object => ({
  measure: (found: () => void) => UIManager.measure(element, found),
  measureInWindow: (found: () => void) => UIManager.measureInWindow(element, found),
  // Callers give success before failure here, while the library's manager takes failure first.
  measureLayout: (from: Element, found: () => void, failed: () => void) =>
    UIManager.measureLayout(element, from, failed, found),
});

function tell(ref: Ref<Element>, element: Element | null) {
  if (typeof ref === 'function') ref(element);
  else if (ref) ref.current = element;
}

/** The element for those who ask for it. */
function useHost(given: Ref<Element> | undefined, isFollowed: boolean) {
  const host = useRef<Element>(null);
  // React detaches and reattaches a ref whenever its function changes, so the same one is kept
  // between draws. With neither a given ref nor a follower there is no function, and the element
  // gets no measuring methods.
  const hand = useMemo(() => {
    if (!given && !isFollowed) return undefined;
    return (element: Element | null) => {
      host.current = element;
      if (element) Object.assign(element, measuresOf(element));
      if (given) tell(given, element);
    };
  }, [given, isFollowed]);
  return { host, hand };
}

/** Of styles that need no more than classes, by the library's own style and the one that follows it. */
const known = new WeakMap<object, WeakMap<object, string>>();
/**
 * Stands for a missing style, because a `WeakMap` takes only objects as keys.
 */
const NONE = {};

function plainProps(base: object | undefined, style: unknown) {
  const key = style || NONE;
  // The cache goes by identity. An array such as the one `Text` builds is new at each draw and
  // would not be found again. A style object must not be changed once it has been drawn, or its
  // old classes would still be used.
  const isSingle = !!base && !Array.isArray(key);
  const classes = isSingle && known.get(base)?.get(key);
  if (classes) return { className: classes };
  const [className, own] = StyleSheet([base, style]);
  // Styles that partly stay on the element don't fit a cache of class names, and are worked out at
  // each draw.
  if (own) return { className, style: own };
  if (isSingle) {
    if (!known.has(base)) known.set(base, new WeakMap());
    known.get(base)!.set(key, className);
  }
  return { className };
}

type Own = ElementProps & {
  /** Comes before `style`. */
  base?: object;
};

/** Draws `props` as an element of the page; `own` has page properties that go over them. */
export function useElement(type: string, props: ElementProps, own: Own): ReactNode {
  const forPage: ElementProps = {};
  let isPlain = true;
  let isFollowed = false;
  for (const name in props) {
    const value = props[name];
    // An absent value must not cost the quick way: `href={undefined}` leaves the element plain.
    if (value === undefined || value === null) continue;
    if (FOR_PAGE[name]) {
      forPage[name] = value;
      isPlain = false;
    } else if (name === 'onLayout' || LEADS_GESTURES.test(name)) isFollowed = true;
  }
  const { host, hand } = useHost(props.ref, isFollowed);
  const { base, style, ...others } = own;
  // Whatever could call for another tag comes through the copied props, so a plain element keeps
  // `type`.
  const named = !isPlain && AccessibilityUtil.propsToAccessibilityComponent(forPage);
  const Tag = (named || type) as 'div';
  const pageProps = isPlain
    ? plainProps(base, style)
    : createDOMProps(Tag, { ...forPage, style: [base, style] });
  // `others` comes last and wins. Even an undefined value in it, such as the `onClick` of a text
  // without a handler, hides the page property of that name.
  const element = <Tag {...pageProps} {...others} ref={hand} />;
  // The follower is placed after the element, so the ref is already filled when the follower's
  // effects first run.
  if (!isFollowed) return element;
  return (
    <>
      {element}
      <Follower host={host} props={props} />
    </>
  );
}
