import { isTag, type ChildNode } from 'domhandler';
import { queryValue } from '../../app/requests/linkAddress';
import { getImageAddress } from '../../content/queries/images';
import { parseSafely, toHtml } from './sanitize';

// Only our own script, above this line, runs in the document; its frames keep to their place.
const POLICY =
  "default-src 'none'; img-src http: https: data:; media-src http: https:; " +
  "frame-src http: https:; style-src 'unsafe-inline'; form-action 'none'; base-uri 'none'";

const FRAME_RIGHTS = 'allow-scripts allow-same-origin allow-forms allow-popups allow-presentation';

// A browser lays out a frame only once it comes near the screen: the observer tells that too.
const watch = (everyChange: boolean) => `function watch() {
  var text = document.getElementById('text'), width = 0;
  function post() {
    var box = text.getBoundingClientRect();
    if (${!everyChange} && box.width === width) return;
    width = box.width;
    window.ReactNativeWebView.postMessage(String(Math.ceil(box.height)));
  }
  post();
  if (window.ResizeObserver) new ResizeObserver(post).observe(text);
}`;

/** When the page tells its height. */
const reports = {
  always: `${watch(true)}
  document.addEventListener('DOMContentLoaded', watch);`,
  // Soon, as pictures may be slow, and again when they are there. What grows later can be scrolled
  // to; only another width, as of a turned tablet, is measured anew.
  once: `${watch(false)}
  window.addEventListener('load', watch);
  document.addEventListener('DOMContentLoaded', function () { setTimeout(watch, 1500); });`,
};

/** Word processors begin some paragraphs in the margin, which a phone doesn't have. */
const WITHIN_PAGE =
  '[style*="margin-left:-"], [style*="margin-left: -"] { margin-left: 0 !important }';

type DocumentOptions = { rules: string; reports: keyof typeof reports };

/** A whole page around an author's text. `content` must come from `safeContent`. */
export const contentDocument = (content: string, options: DocumentOptions) => `<!DOCTYPE html>
<html><head><script>(function () {${reports[options.reports]}})();</script>
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<style>html, body { margin: 0; padding: 0 }
#text { overflow-x: auto; overflow-y: hidden; overflow-wrap: break-word }
${WITHIN_PAGE}
img, video { max-width: 100%; height: auto } iframe { border: 0; max-width: 100% }
${options.rules}</style></head><body><div id="text">${content}</div></body></html>`;

/** A number of points that a page may be high; anything else it posts means nothing. */
export function heightFrom(message: string): number | undefined {
  const height = message.trim() ? Number(message) : NaN;
  return Number.isFinite(height) && height > 0 ? height : undefined;
}

// "qz://Map" is no address to a browser: it would come back as "map", and a name with a blank not at all.
const INTERNAL = 'https://qz_internal_link';
const WHOLE_LINK = `${INTERNAL}/?link=`;

/** The link as the author wrote it, from what the page asks for. */
export function originalLink(url: string): string {
  if (!url.includes(INTERNAL)) return url;
  if (url.startsWith(WHOLE_LINK)) return queryValue(url, 'link');
  return url.replace(INTERNAL, 'qz://').replace(/\/$/, '').replace('/?', '?');
}

/** Texts inside texts inside texts: no author's. */
const MOST_TEXTS = 3;

async function prepare(nodes: ChildNode[], texts = 1): Promise<void> {
  for (const node of nodes) {
    if (!isTag(node)) continue;
    const { name, attribs } = node;
    if (/^qz:/i.test(attribs.href ?? ''))
      attribs.href = WHOLE_LINK + encodeURIComponent(attribs.href!);
    if (attribs.src?.startsWith('image://id/'))
      attribs.src = await getImageAddress(attribs.src.slice('image://id/'.length));
    if (name === 'iframe') attribs.sandbox = FRAME_RIGHTS;
    if (name === 'iframe' && attribs.srcdoc) {
      node.name = 'div';
      node.children = texts < MOST_TEXTS ? parseSafely(attribs.srcdoc, { byOrganiser: true }) : [];
      node.attribs = {};
      await prepare(node.children, texts + 1);
    } else await prepare(node.children, texts);
  }
}

/** An organiser's text for a document of its own: safe, with the event's pictures and links. */
export async function safeContent(html: string): Promise<string> {
  const nodes = parseSafely(html, { byOrganiser: true });
  await prepare(nodes);
  return toHtml(nodes);
}
