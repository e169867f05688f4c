/*
 * Draws an organiser's HTML as a web page instead of native views. On a device, and in a browser
 * when the text has no frames to split at, it is one `ContentFrame`. Otherwise the parts from
 * `splitAtFrames` stand below each other in one scroll view, the frames as `EmbeddedPage`. All
 * content frames get the same rules and link handling.
 */
import { useMemo } from 'react';
import { Platform, ScrollView, StyleSheet } from 'react-native';
import { getReadableColor } from '../theme/colors';
import { CONTENT_WIDTH } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { ContentFrame } from './ContentFrame';
import { EmbeddedPage } from './EmbeddedPage';
import { openHtmlLink, type LinkPressHandler } from './openHtmlLink';
import { splitAtFrames } from './splitAtFrames';

type Props = {
  html: string;
  linksColor: string;
  eventLevel: boolean;
  handleOnLinkPress?: LinkPressHandler | false;
};

/**
 * These rules come after the basic ones of `contentDocument`, so the margin and padding of `body`
 * here win over the zeros there. `!important` keeps the link colour even where the author gave a
 * link another one in its style.
 */
const rulesOf = (linksColor: string, headingColor: string) => `
html, body { max-width: 100% } body { max-width: ${CONTENT_WIDTH}px; margin: 0 auto; padding: 0 16px }
#text { padding-bottom: 8px }
* { font-family: -apple-system, BlinkMacSystemFont, sans-serif }
body, body * { font-size: .875rem; line-height: 1.43 }
body { color: ${Palette.BLACK_87} } font { font-size: inherit }
a { color: ${linksColor} !important }
h1 { font-size: 1.25rem; color: ${headingColor} } h2 { font-size: 1.125rem; color: ${Palette.BLACK_87} }
h3 { font-size: .875rem; color: ${Palette.BLACK_70} }
h4, h5, h6 { font-size: .75rem; color: ${Palette.BLACK_70} }
table, th, td { border-collapse: collapse; border: 1px solid #ddd; vertical-align: middle }
td, th { padding: 4px; font-size: .875rem } sub, sup { font-size: .625rem; line-height: 0 }`;

/** An organiser's text in a page of its own, with the layout of a browser. */
export function HtmlWebview({ html, linksColor, eventLevel, handleOnLinkPress }: Props) {
  const { primary } = useTheme().colors;
  const heading = eventLevel ? getReadableColor(primary) : Palette.BLACK_87;
  const page = {
    rules: rulesOf(linksColor, heading),
    title: 'Text',
    onLinkPress: (event: unknown, url: string) =>
      // Links inside the app are not the caller's business.
      openHtmlLink(event, url, /^qz:/i.test(url) ? false : handleOnLinkPress),
  };
  // On a device the list stays empty, so the check below finds no frame and the text remains one
  // page.
  const parts = useMemo(() => (Platform.OS === 'web' ? splitAtFrames(html) : []), [html]);
  if (!parts.some((part) => 'frame' in part))
    return <ContentFrame {...page} html={html} measuredOnce style={styles.page} />;
  // In a browser, a frame inside our own sandboxed page would lose its origin.
  return (
    <ScrollView>
      {parts.map((part, index) =>
        'frame' in part ? (
          <EmbeddedPage key={index} {...part.frame.attribs} src={part.frame.attribs.src!} />
        ) : (
          <ContentFrame key={index} {...page} {...part} scrollEnabled={false} style={styles.part} />
        ),
      )}
    </ScrollView>
  );
}

/**
 * `part` sets `minHeight` to 0 against the 50 of `ContentFrame`, so a single line between two
 * frames leaves no gap. It doesn't shrink either: the scroll view around the parts does the
 * scrolling.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, flexShrink: 1, flexBasis: 'auto' },
  part: { minHeight: 0, flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
});
