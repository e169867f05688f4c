import { Platform, StyleSheet, View } from 'react-native';
import { YOUTUBE } from '../../app/constants';
import { WebPage } from '../../platform/WebPage';
import { VideoPlayer } from '../viewers/VideoPlayer';
import { ContentFrame } from './ContentFrame';
import { useHtmlSettings, type ElementProps, type HtmlSettings } from './htmlSettings';
import { toHtml } from './sanitize';

const YOUTUBE_ADDRESS = /^https?:\/\/([\w-]+\.)*youtube(-nocookie)?\.com\//i;

/** What follows "watch?v=" or "embed/", without further settings of the player. */
const videoOf = (src: string) => src.split(/watch\?v=|embed\//)[1]?.split(/[&?#]/)[0];

const FONT =
  Platform.OS === 'android' ? 'sans-serif' : '-apple-system, BlinkMacSystemFont, sans-serif';

const rulesOf = ({ a, h1 }: HtmlSettings['tagStyles']) => `
* { font-family: ${FONT} } body { font-size: 14px; line-height: 1.43; color: rgba(0, 0, 0, .87) }
table, th, td { border-collapse: collapse; border: 1px solid #ddd; vertical-align: center }
td, th { padding: 4px; font-size: 14px } th { text-align: start }
a { color: ${a.color} } h1, h2, h3, h4, h5, h6 { color: ${String(h1.color)} }
p { margin: 0 0 8px } td p:last-child { margin: 0 }`;

/** Frames of a text: the video player, pages of the web, and tables in a page of their own. */
export function HandleIframe({ node }: ElementProps) {
  const { tagStyles, onLinkPress } = useHtmlSettings();
  const { src, srcdoc, title } = node.attribs;
  const height = parseInt(node.attribs.height ?? '', 10) || 0;
  const video = node.name === 'iframe' && src && YOUTUBE_ADDRESS.test(src) && videoOf(src);
  if (video) return <VideoPlayer type={YOUTUBE} src={video} width="100%" fullScreen />;
  if (node.name === 'iframe' && src && Platform.OS === 'web') {
    // A frame inside our own sandboxed page would lose its origin, and its player with it.
    return (
      <View style={[styles.frame, height ? { height } : styles.wide]}>
        <WebPage uri={src} title={title ?? 'Embedded page'} allowsFullScreen />
      </View>
    );
  }
  return (
    <ContentFrame
      html={srcdoc ?? toHtml([node])}
      rules={rulesOf(tagStyles)}
      title={title ?? (srcdoc ? 'Table' : 'Embedded page')}
      onLinkPress={onLinkPress}
      startHeight={height}
      scrollEnabled={false}
      style={styles.frame}
    />
  );
}

const styles = StyleSheet.create({
  frame: {
    width: '100%',
    minHeight: 50,
    marginBottom: 32,
    flexGrow: 0,
    flexShrink: 0,
    flexBasis: 'auto',
  },
  wide: { aspectRatio: 16 / 9 },
});
