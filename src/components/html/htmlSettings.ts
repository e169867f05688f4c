import { createContext, useContext, type ComponentType } from 'react';
import type { TextStyle } from 'react-native';
import { isTag, type Element } from 'domhandler';
import { readStyle, type HtmlStyle } from './inlineStyle';
import { defaultAlterNode } from './nodeRules';
import type { LinkPressHandler } from './openHtmlLink';
import { letterStyles, type getTagStyles } from './tagStyles';

/** `text` is what the element's letters inherit. */
export type ElementProps = { node: Element; text: TextStyle };

export type HtmlSettings = {
  /** Draws the elements that stand alone: one component a tag. */
  renderers: ReadonlyMap<string, ComponentType<ElementProps>>;
  tagStyles: ReturnType<typeof getTagStyles>;
  imagesMaxWidth: number;
  shouldAlterNode: boolean;
  onLinkPress: LinkPressHandler;
};

export const HtmlSettingsContext = createContext<HtmlSettings | undefined>(undefined);

export function useHtmlSettings(): HtmlSettings {
  const settings = useContext(HtmlSettingsContext);
  if (!settings) throw new Error('HTML elements are drawn inside HtmlNative.');
  return settings;
}

/** Attributes of an older HTML that say what a style says today. */
function attributeStyle({ name, attribs }: Element): string {
  const color = name === 'font' && attribs.color ? `color: ${attribs.color};` : '';
  const align = attribs.align && name !== 'img' ? `text-align: ${attribs.align};` : '';
  return color + align;
}

/** The look of one element; what the author wrote wins. */
export function styleOf(node: Element, settings: HtmlSettings, inherited?: TextStyle): HtmlStyle {
  const own = settings.shouldAlterNode ? defaultAlterNode(node) : node.attribs.style;
  const { text, box } = readStyle(`${attributeStyle(node)}${own ?? ''}`, inherited?.fontSize);
  const tag = settings.tagStyles[node.name as keyof HtmlSettings['tagStyles']] as TextStyle;
  return { text: { ...letterStyles.get(node.name), ...tag, ...text }, box };
}

export const childElements = (node: Element) => node.children.filter(isTag);
