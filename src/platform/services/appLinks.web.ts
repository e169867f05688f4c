import type { AppLinks } from './appLinks';

/** Where outside logins end: in a tab of their own, beside the one that waits for them. */
const LOGIN_RETURN = '/handleCustomLogin';
const TAKEN = 'taken';

/** Between the tabs of the app, of which one has its data. */
const channel = 'BroadcastChannel' in globalThis ? new BroadcastChannel('links') : undefined;

/** A reload, or a step back, must not follow the link again. */
const hideAddress = () => window.history.replaceState(window.history.state, '', '/');

/** The page's own address is the link. */
export const appLinks: AppLinks = {
  passOn() {
    const { href, pathname, search } = window.location;
    if (!search) return;
    if (channel) channel.onmessage = ({ data }) => void (data === TAKEN && hideAddress());
    channel?.postMessage(href);
    if (pathname === LOGIN_RETURN) hideAddress();
  },
  async takeFirst() {
    const { href, search } = window.location;
    if (!search) return null;
    hideAddress();
    return href;
  },
  listen(listener) {
    if (!channel) return;
    channel.onmessage = ({ data }) => {
      if (data === TAKEN) return;
      channel.postMessage(TAKEN);
      listener(String(data));
    };
  },
  ownAddress: window.location.origin,
};
