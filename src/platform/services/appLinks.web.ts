import type { AppLinks } from './appLinks';

/** The page's own address is the link. It goes away, so that a reload doesn't follow it again. */
export const appLinks: AppLinks = {
  async takeFirst() {
    const { href, search, pathname } = window.location;
    if (!search) return null;
    if (pathname !== '/' || search) window.history.replaceState(window.history.state, '', '/');
    return href;
  },
  listen: () => undefined,
  ownAddress: window.location.origin,
};
