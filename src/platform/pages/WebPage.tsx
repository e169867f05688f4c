/*
 * Shows an address or an HTML text in a native web view and passes its messages, link taps and
 * load errors to the caller's props. The props become one memoised source; what the page posts
 * comes back through the view's `onMessage`, where taps are told apart from plain texts. A failed
 * load waits for the network and an ended process is replaced at once, both by raising `round`,
 * the view's key. The ref's methods act on whichever view is mounted when they are called.
 */
import {
  forwardRef,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { WebView, type WebViewMessageEvent } from 'react-native-webview';
import { codeServer } from '../device/codeServer';
import { networkState } from '../services/networkState';
import { encrypted } from './encrypted';
import { pageBox } from './pageBox';
import { linkOf, PAUSE, phoneDocument } from './webFrame';
import type { WebPageProps, WebPageRef } from './webPageTypes';

export type { PageRequest, WebPageProps, WebPageRef } from './webPageTypes';

/** Whether `onError` is ever called. */
export const tellsFailures: boolean = true;

const ownAddress = /^(https?:|about:|data:text\/html)/i;

const Loading = () => (
  <View style={styles.loading}>
    <ActivityIndicator accessibilityLabel="Loading" />
  </View>
);

/** A page that brings itself down would go on doing so. */
const MOST_ENDS = 3;

/** A page that failed without a network stays empty, unless whoever shows it does something. */
function useNetworkIsBack(isWaiting: boolean, openAgain: () => void): void {
  // `openAgain` is a new function on each render. As a dependency it would restart the effect and
  // lose `wasLost`.
  const open = useEffectEvent(openAgain);
  useEffect(() => {
    if (!isWaiting) return;
    // A report of a connection opens nothing until a loss was reported: after true, false, true
    // the page opens once, at the third. So a page that fails while the network is up is not
    // loaded over and over.
    let wasLost = false;
    return networkState.listen(({ isConnected }) => {
      if (isConnected && wasLost) open();
      wasLost = !isConnected;
    });
  }, [isWaiting]);
}

/** A web page or an HTML text in the system's web view. */
export const WebPage = forwardRef<WebPageRef, WebPageProps>(function WebPage(props, ref) {
  const view = useRef<WebView<object>>(null);
  const { uri, html, referrer, onMessage, onError, shouldLoad } = props;
  const [round, setRound] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);
  // A new `round` makes React drop the old view and mount another; clearing `hasFailed` ends the
  // listening for the network.
  const openAgain = () => {
    setHasFailed(false);
    setRound((last) => last + 1);
  };
  useNetworkIsBack(hasFailed, openAgain);
  // Systems end the pages of an app that waits, and show nothing in their place.
  const ends = useRef(0);
  const replaceEnded = () => {
    ends.current += 1;
    // The first and second end bring a new view, the third leaves things as they are. The count is
    // in a ref, so new rounds do not reset it.
    if (ends.current < MOST_ENDS) openAgain();
  };
  const source = useMemo(() => {
    // `html` wins over `uri` when both are given, and an empty text still counts as a document.
    if (html !== undefined) return { html: phoneDocument(html, !codeServer) };
    const headers = referrer ? { Referer: referrer } : undefined;
    return { uri: encrypted(uri ?? 'about:blank'), headers };
  }, [html, uri, referrer]);
  useImperativeHandle(ref, () => ({
    // The line break keeps a closing `//` comment in the script from swallowing the `true`, the
    // value the library wants a script to end with.
    run: (script) => view.current?.injectJavaScript(`${script}\n;true;`),
    pause: () => view.current?.injectJavaScript(`${PAUSE}\n;true;`),
    reload: () => view.current?.reload(),
    focus: () => view.current?.requestFocus(),
  }));
  return (
    <View style={[pageBox(props.style), props.style]} testID={props.testID}>
      <WebView<object>
        key={round}
        ref={view}
        source={source}
        onContentProcessDidTerminate={replaceEnded}
        onRenderProcessGone={replaceEnded}
        // The view would hand other schemes to the system by itself: we decide instead.
        originWhitelist={['*']}
        onShouldStartLoadWithRequest={({ url, navigationType }) =>
          shouldLoad
            ? shouldLoad({ url, navigationType: navigationType === 'click' ? 'click' : 'other' })
            : ownAddress.test(url)
        }
        injectedJavaScript={props.injected && `${props.injected}\n;true;`}
        onMessage={({ nativeEvent: { data } }: WebViewMessageEvent) => {
          // Outside pages have no say in what the app opens.
          const link = html === undefined ? undefined : linkOf(data);
          // From our own document `link:/a` asks `shouldLoad` about `/a`. Its answer is not
          // needed, as the page has already cancelled the tap.
          if (link === undefined) onMessage?.(data);
          else shouldLoad?.({ url: link, navigationType: 'click' });
        }}
        onLoad={props.onLoad}
        onError={({ nativeEvent }) => {
          // Starts the wait in `useNetworkIsBack`.
          setHasFailed(true);
          onError?.(nativeEvent.description || nativeEvent.title);
        }}
        renderError={() => <View />}
        startInLoadingState={props.showsLoading}
        renderLoading={Loading}
        accessibilityLabel={props.title}
        allowFileAccess={false}
        allowsFullscreenVideo={props.allowsFullScreen}
        allowsInlineMediaPlayback
        automaticallyAdjustContentInsets={false}
        bounces={false}
        hideKeyboardAccessoryView={props.keyboardFromScript}
        keyboardDisplayRequiresUserAction={!props.keyboardFromScript}
        mediaPlaybackRequiresUserAction={!props.autoplay}
        scrollEnabled={props.scrollEnabled}
        setSupportMultipleWindows={false}
        style={styles.page}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  page: { backgroundColor: 'transparent' },
  loading: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
