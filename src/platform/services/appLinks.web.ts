import type { AppLinks } from './appLinks';

/** Where outside logins end: in a tab of their own, beside the one that waits for them. */
const RETURN = '/handleCustomLogin';

const channel = 'BroadcastChannel' in globalThis ? new BroadcastChannel('links') : undefined;

/** A reload, or a step back, must not follow the link again. */
const hideAddress = () => window.history.replaceState(window.history.state, '', '/');

/** The page's own address is the link. */
export const appLinks: AppLinks = {
  passOn() {
    const { href, pathname } = window.location;
    if (pathname !== RETURN) return;
    channel?.postMessage(href);
    hideAddress();
  },
  async takeFirst() {
    const { href, search } = window.location;
    if (!search) return null;
    hideAddress();
    return href;
  },
  listen(listener) {
    if (channel) channel.onmessage = ({ data }) => listener(String(data));
  },
  ownAddress: window.location.origin,
};
