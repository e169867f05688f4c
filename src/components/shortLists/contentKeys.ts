/*
 * Gives lists of content items their row keys and row types.
 */
import type { ContentItem } from '../rows/contentItem';

export const keyOfContent = ({ id, name }: ContentItem) => id ?? name ?? '';
export const typeOfContent = ({ kind }: ContentItem) => kind ?? '';
