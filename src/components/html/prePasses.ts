/** Editors leave them behind when a line is deleted. */
export const removeEmptyParagraphs = (html: string) =>
  html && html.replace(/<p><\/p>/gi, '').replace(/<br><\/p>/gi, '</p>');

const TABLE_MARK = /<(\/?)table\b/gi;

const asAttribute = (html: string) => html.replace(/&/g, '&amp;').replace(/"/g, '&quot;');

/** Tables need the layout of a browser: each becomes a frame that holds it. */
export function replaceTablesWithIframes(html: string): string {
  if (!html) return html;
  let result = '';
  let done = 0;
  let start = 0;
  let depth = 0;
  for (const { index, 1: closing } of html.matchAll(TABLE_MARK)) {
    if (!closing && depth++ === 0) start = index;
    if (!closing || depth === 0 || --depth > 0) continue;
    const end = html.indexOf('>', index) + 1 || html.length;
    result += `${html.slice(done, start)}<iframe srcdoc="${asAttribute(html.slice(start, end))}"></iframe>`;
    done = end;
  }
  return result + html.slice(done);
}

/** Line heights made for another page squeeze or tear the text apart. Words about them stay. */
export const removeCustomLineHeight = (html: string) =>
  html && html.replace(/<[a-z][^<>]*/gi, (tag) => tag.replace(/line-height:[^;"'<>&]*/gi, ''));
