const SCHEME = /^[a-z][a-z\d+.-]*:/i;
const LINK_SCHEMES = ['http:', 'https:', 'mailto:', 'tel:', 'qz:'];
const PICTURE = /^(https?:\/\/|image:\/\/id\/|data:image\/(png|jpe?g|gif|webp|bmp);base64,)/i;

// Browsers leave these out of an address: "java\nscript:" runs.
const withoutControls = (address: string) => address.replace(/[\u0000-\u001f\u007f]/g, '').trim();

/** What a tap on a link may open, as the author wrote it; undefined for everything else. */
export function linkAddress(href = ''): string | undefined {
  const address = withoutControls(href);
  if (/^www\./i.test(address)) return `http://${address}`;
  if (address.startsWith('//')) return `https:${address}`;
  const scheme = SCHEME.exec(address)?.[0].toLowerCase();
  return scheme && LINK_SCHEMES.includes(scheme) ? address : undefined;
}

/** Addresses of a text's frames, sounds and films. */
export function webAddress(src = ''): string | undefined {
  const address = withoutControls(src).replace(/^\/\//, 'https://');
  return /^https?:\/\/[^/]/i.test(address) ? address : undefined;
}

/** Pictures of the web, of the event's content by id, and those that the text itself holds. */
export function pictureAddress(src = ''): string | undefined {
  const address = withoutControls(src).replace(/^\/\//, 'https://');
  return PICTURE.test(address) ? address : undefined;
}
