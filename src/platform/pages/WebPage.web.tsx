import {
  createElement,
  forwardRef,
  useCallback,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { View } from 'react-native';
import { pageBox } from './pageBox';
import { frameDocument, frameRights, isWebAddress, originOf, PAUSE } from './webFrame';
import type { WebPageProps, WebPageRef } from './webPageTypes';

export type { PageRequest, WebPageProps, WebPageRef } from './webPageTypes';

export const tellsFailures: boolean = false;

/** As the players of the two large video sites expect them. */
const PAUSE_ORDERS = ['{"event":"command","func":"pauseVideo","args":""}', '{"method":"pause"}'];

type FrameMessage = { message?: unknown; link?: unknown };

/** Calls back with what this frame's own window posts; other windows are not heard. */
function useFrameMessages(
  frame: React.RefObject<HTMLIFrameElement | null>,
  listener: (data: FrameMessage, origin: string) => void,
) {
  const tell = useEffectEvent(listener);
  // The page may post as soon as its frame is there.
  useLayoutEffect(() => {
    const hear = ({ source, data, origin }: MessageEvent) => {
      const own = source !== null && source === frame.current?.contentWindow;
      if (own && data && typeof data === 'object') tell(data, origin);
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [frame]);
}

/** The browser's form of the web view: a sandboxed frame. */
export const WebPage = forwardRef<WebPageRef, WebPageProps>(function WebPage(props, ref) {
  const { uri = '', html, injected, onMessage, shouldLoad, allowsFullScreen, title } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const [round, setRound] = useState(0);
  const ownDocument = html !== undefined;
  const srcDoc = useMemo(
    () => (html === undefined ? undefined : frameDocument(html, injected)),
    [html, injected],
  );

  const followLink = useCallback(
    (url: string) => {
      const goes = shouldLoad ? shouldLoad({ url, navigationType: 'click' }) : true;
      if (goes && isWebAddress(url)) window.open(url, '_blank', 'noopener,noreferrer');
    },
    [shouldLoad],
  );
  useFrameMessages(frame, ({ message, link }, origin) => {
    // An outside page may have led the frame elsewhere.
    if (!ownDocument && origin !== originOf(uri)) return;
    if (typeof message === 'string') onMessage?.(message);
    if (ownDocument && typeof link === 'string') followLink(link);
  });
  useEffect(() => {
    if (ownDocument || navigator.onLine) return;
    // The browser shows its own page in the frame, and leaves it there.
    const openAgain = () => setRound((value) => value + 1);
    window.addEventListener('online', openAgain, { once: true });
    return () => window.removeEventListener('online', openAgain);
  }, [ownDocument, uri, round]);
  // The frame may have no origin of its own to name; its window is the only one addressed.
  const post = (message: unknown) => frame.current?.contentWindow?.postMessage(message, '*');
  useImperativeHandle(ref, () => ({
    run: (script) => {
      if (ownDocument) post({ run: script });
    },
    pause: () => (ownDocument ? [{ run: PAUSE }] : PAUSE_ORDERS).forEach(post),
    reload: () => setRound((value) => value + 1),
    focus: () => frame.current?.focus(),
  }));

  return (
    <View style={[pageBox(props.style), props.style]} testID={props.testID}>
      {createElement('iframe', {
        // A frame that gets other content adds a step to the browser's way back; a new one does not.
        key: `${round} ${srcDoc ?? uri}`,
        ref: frame,
        title,
        srcDoc,
        src: ownDocument || !isWebAddress(uri) ? undefined : uri,
        sandbox: frameRights(ownDocument ? undefined : uri, window.location.href),
        allow: [
          // Below another screen. Other browsers than Chromium play on what takes no orders.
          "encrypted-media; picture-in-picture; media-playback-while-not-visible 'none'",
          props.autoplay && 'autoplay',
          allowsFullScreen && 'fullscreen',
          props.keyboardFromScript && 'focus-without-user-activation',
        ]
          .filter(Boolean)
          .join('; '),
        referrerPolicy: 'strict-origin-when-cross-origin',
        scrolling: props.scrollEnabled === false ? 'no' : undefined,
        onLoad: props.onLoad,
        style: { border: 0, width: '100%', height: '100%', flex: 1, display: 'block' },
      })}
    </View>
  );
});
