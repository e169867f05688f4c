/*
 * Parses an author's HTML into nodes and draws them through `HtmlNodes`. What the element
 * renderers need, such as tag styles, picture width and link handler, goes down in a context, so
 * elements at any depth share the same values without passing them on.
 */
import { useMemo } from 'react';
import { useWindowDimensions, View, type ViewProps } from 'react-native';
import { useTheme } from '../theme/ThemeProvider';
import { renderers } from './elementRenderers';
import { HtmlSettingsContext, type HtmlSettings } from './htmlSettings';
import { HtmlNodes } from './HtmlNodes';
import { openHtmlLink, type LinkPressHandler } from './openHtmlLink';
import { parseSafely } from './sanitize';
import { baseText, getTagStyles } from './tagStyles';

export type HtmlNativeProps = {
  html: string;
  linksColor: string;
  eventLevel: boolean;
  /** null: the window's width less the distances at its edges. */
  imagesMaxWidth?: number | null;
  shouldAlterNode?: boolean;
  handleOnLinkPress?: LinkPressHandler | false;
  /** Off for texts of other users. */
  byOrganiser?: boolean;
  containerStyle?: ViewProps['style'];
};

/** Draws an author's text with the app's own views. */
export function HtmlNative(props: HtmlNativeProps) {
  const { html, linksColor, eventLevel, imagesMaxWidth, shouldAlterNode = true } = props;
  const { byOrganiser = false, handleOnLinkPress } = props;
  const { primary } = useTheme().colors;
  const window = useWindowDimensions();
  // A window 390 wide gives pictures at most 358. A caller's 0 stands, as `??` replaces only null
  // and undefined.
  const widest = imagesMaxWidth ?? window.width - 32;
  const nodes = useMemo(() => parseSafely(html, { byOrganiser }), [html, byOrganiser]);
  // The context value keeps its identity while its inputs stay the same; a new object would draw
  // all its readers again. A caller that passes a new `handleOnLinkPress` on each render loses
  // this.
  const settings = useMemo<HtmlSettings>(
    () => ({
      tagStyles: getTagStyles({ linksColor, eventLevel, primary }),
      imagesMaxWidth: widest,
      shouldAlterNode,
      renderers,
      onLinkPress: (event, url) => openHtmlLink(event, url, handleOnLinkPress),
    }),
    [linksColor, eventLevel, primary, widest, shouldAlterNode, handleOnLinkPress],
  );
  const content = <HtmlNodes nodes={nodes} text={baseText} />;
  return (
    <HtmlSettingsContext value={settings}>
      {props.containerStyle ? <View style={props.containerStyle}>{content}</View> : content}
    </HtmlSettingsContext>
  );
}
