/*
 * Decides how a frame or table inside an author's text is drawn. An `iframe` with a `src` becomes
 * an `EmbeddedPage` in a browser, and on a device only when the address is a YouTube video.
 * Everything else goes into a `ContentFrame`, with style rules built from the tag styles in the
 * HTML settings.
 */
import { Platform, StyleSheet } from 'react-native';
import { ContentFrame } from './ContentFrame';
import { EmbeddedPage, youtubeVideo } from './EmbeddedPage';
import { useHtmlSettings, type ElementProps, type HtmlSettings } from './htmlSettings';
import { toHtml } from './sanitize';

const FONT =
  Platform.OS === 'android' ? 'sans-serif' : '-apple-system, BlinkMacSystemFont, sans-serif';

const rulesOf = ({ a, h1 }: HtmlSettings['tagStyles']) => `
* { font-family: ${FONT} } body { font-size: .875rem; line-height: 1.43; color: rgba(0, 0, 0, .87) }
table, th, td { border-collapse: collapse; border: 1px solid #ddd; vertical-align: middle }
td, th { padding: 4px; font-size: .875rem } th { text-align: start; background: #f5f5f5 }
a { color: ${a.color} } h1, h2, h3, h4, h5, h6 { color: ${String(h1.color)} }
p { margin: 0 0 8px } td p:last-child { margin: 0 }`;

/** Frames of a text: players and pages of the web, and tables in a page of their own. */
export function HandleIframe({ node }: ElementProps) {
  const { tagStyles, onLinkPress } = useHtmlSettings();
  const { src, srcdoc, title, height } = node.attribs;
  // In a browser, a frame inside our own sandboxed page would lose its origin.
  if (node.name === 'iframe' && src && (Platform.OS === 'web' || youtubeVideo(src)))
    return <EmbeddedPage src={src} title={title} height={height} />;
  // Without a `srcdoc` the node itself is written back to HTML, so a table arrives with its own
  // tags. A `height` of "300px" starts the frame at 300; "auto" or none parses to NaN and starts
  // it at 0, until the page reports its height.
  return (
    <ContentFrame
      html={srcdoc ?? toHtml([node])}
      rules={rulesOf(tagStyles)}
      title={title ?? (srcdoc ? 'Table' : 'Embedded page')}
      onLinkPress={onLinkPress}
      startHeight={parseInt(height ?? '', 10) || 0}
      scrollEnabled={false}
      style={styles.frame}
    />
  );
}

const styles = StyleSheet.create({
  frame: {
    width: '100%',
    marginTop: 8,
    marginBottom: 32,
    flexGrow: 0,
    flexShrink: 0,
    flexBasis: 'auto',
  },
});
