export const isWebAddress = (url: string) => /^https?:/i.test(url.trim());

const ownRights = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';

/**
 * The sandbox of a frame. Only pages of another origin keep theirs, else players and sign-ins
 * break. With the app's own origin a page could read the app's storage and lift its own sandbox.
 */
export function frameRights(uri: string | undefined, appAddress: string) {
  const outside = uri !== undefined && originOf(uri, appAddress) !== originOf(appAddress);
  return outside ? `${ownRights} allow-same-origin allow-presentation allow-downloads` : ownRights;
}

export function originOf(url: string, base?: string) {
  try {
    return new URL(url, base).origin;
  } catch {
    return originOf(base ?? 'about:blank');
  }
}

/** A script for a page. */
export const PAUSE =
  "document.querySelectorAll('video, audio').forEach(function (media) { media.pause(); });";

/** Hands a tapped link to the app, which may be busy: no page waits long for an answer. */
const catchLinks = (handOn: string) => `
  document.addEventListener('click', function (event) {
    var link = event.target.closest && event.target.closest('a[href]');
    var address = link && link.getAttribute('href');
    if (!address || address.charAt(0) === '#') return;
    event.preventDefault();
    ${handOn}
  }, true);`;

// Gives the document what the phones' web view offers: messages to the app and scripts from it.
const bridge = `<script>(function () {
  var app = window.parent;
  window.ReactNativeWebView = {
    postMessage: function (text) { app.postMessage({ message: String(text) }, '*'); }
  };
  window.addEventListener('message', function (event) {
    if (event.source === app && event.data && typeof event.data.run === 'string') {
      (0, eval)(event.data.run);
    }
  });
  ${catchLinks("app.postMessage({ link: address }, '*');")}
})();</script>`;

/** Begins what the phones' form of `catchLinks` posts; the rest is the address. */
const LINK = 'link:';

const phoneLinks = `<script>(function () {
  ${catchLinks(`window.ReactNativeWebView.postMessage('${LINK}' + address);`)}
})();</script>`;

export const linkOf = (message: string) =>
  message.startsWith(LINK) ? message.slice(LINK.length) : undefined;

/** Before the page's own scripts, which may need it. */
function withScript(html: string, script: string) {
  const start = /<head[^>]*>/i.exec(html);
  const at = start
    ? start.index + start[0].length
    : (/^\s*<!doctype[^>]*>/i.exec(html)?.[0].length ?? 0);
  return html.slice(0, at) + script + html.slice(at);
}

/** As in `encrypted`, for what the document shows. */
const UPGRADE = '<meta http-equiv="Content-Security-Policy" content="upgrade-insecure-requests">';

export const phoneDocument = (html: string, asksEncrypted = false) =>
  withScript(html, (asksEncrypted ? UPGRADE : '') + phoneLinks);

/** The text of a frame's document. */
export function frameDocument(html: string, injected?: string) {
  const after = injected
    ? `<script>window.addEventListener('load', function () {${escapeScript(injected)}\n});</script>`
    : '';
  return withScript(html, bridge + after);
}

const escapeScript = (script: string) => script.replace(/<\/(script)/gi, '<\\/$1');
