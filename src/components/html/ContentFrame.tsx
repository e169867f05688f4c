import { useEffect, useState } from 'react';
import { Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { WebPage, type PageRequest } from '../../platform/pages/WebPage';
import { contentDocument, heightFrom, originalLink, safeContent } from './contentDocument';
import type { LinkPressHandler } from './openHtmlLink';

// Android's web view can crash on the way off the screen when it is fully opaque.
const OPACITY = Platform.OS === 'android' ? 0.99 : 1;

type Props = {
  html: string;
  rules: string;
  /** Keeps its height when the content grows later. */
  measuredOnce?: boolean;
  title: string;
  onLinkPress: LinkPressHandler;
  startHeight?: number;
  scrollEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

function useSafeContent(html: string): string | undefined {
  const [content, setContent] = useState<string>();
  useEffect(() => {
    let shown = true;
    void safeContent(html).then((safe) => shown && setContent(safe));
    return () => {
      shown = false;
    };
  }, [html]);
  return content;
}

/** A text in a page of its own, which reaches nothing of the app and is as high as its text. */
export function ContentFrame(props: Props) {
  const { html, rules, measuredOnce = false, onLinkPress, startHeight = 0 } = props;
  const content = useSafeContent(html);
  const [height, setHeight] = useState(0);
  const [loaded, setLoaded] = useState<string>();
  const shouldLoad = (request: PageRequest) => {
    if (/^about:/.test(request.url)) return true;
    // Android asks only when the whole page would go, and nothing but a tap can do that.
    if (Platform.OS === 'ios' && request.navigationType !== 'click') return true;
    onLinkPress(request, originalLink(request.url));
    return false;
  };
  const place = [{ minHeight: 50, height: height || startHeight, opacity: OPACITY }, props.style];
  if (content === undefined) return <View style={place} />;
  const latest = contentDocument(content, { rules, reports: measuredOnce ? 'once' : 'always' });
  const shown = loaded ?? latest;
  // Double buffering: in other colours the text comes as a new page, and would be gone until then.
  return Array.from(new Set([shown, latest]), (page) => (
    <WebPage
      key={page}
      html={page}
      title={props.title}
      onLoad={() => setLoaded(page)}
      onMessage={(message) => {
        const measured = heightFrom(message);
        if (!measured) return;
        setHeight(measured);
        // Its pictures may be slow.
        setLoaded(page);
      }}
      shouldLoad={shouldLoad}
      scrollEnabled={props.scrollEnabled}
      allowsFullScreen
      style={[place, page !== shown && styles.coming]}
    />
  ));
}

const styles = StyleSheet.create({
  coming: { position: 'absolute', left: 0, right: 0, opacity: 0, pointerEvents: 'none' },
});
