import type { LinkAttribution } from './linkAttribution';

/** In browsers all links are the page's own address. */
export const linkAttribution: LinkAttribution | undefined = undefined;
