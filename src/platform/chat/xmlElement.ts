/** An XML element as plain data. */
export type XmlElement = {
  name: string;
  attrs: Record<string, string | undefined>;
  children: (XmlElement | string)[];
};

export const xmlElement = (
  name: string,
  attrs: XmlElement['attrs'] = {},
  ...children: XmlElement['children']
): XmlElement => ({ name, attrs, children });

const isElement = (child: XmlElement | string): child is XmlElement => typeof child !== 'string';

/**
 * Looks at direct children only, by bare name. A missing element gives an empty list, so lookups
 * can be nested without checks between them.
 */
export const childrenOf = (element: XmlElement | undefined, name: string): XmlElement[] =>
  element?.children.filter(isElement).filter((child) => child.name === name) ?? [];

export const childOf = (element: XmlElement | undefined, name: string): XmlElement | undefined =>
  childrenOf(element, name)[0];

/**
 * Goes down through nested elements in document order: 'Hi ' followed by an element holding 'you'
 * gives 'Hi you'.
 */
export const textOf = ({ children }: XmlElement): string =>
  children.map((child) => (isElement(child) ? textOf(child) : child)).join('');
