import { getItemById } from '../../content/queries/queries';

/** Editors leave such paragraphs behind. */
const withoutGaps = (text: string) => text.replaceAll('<p></p>', '').replaceAll('<p><br></p>', '');

/** The text of an event's web page, or without an id the one that is given. */
export async function readText(webpageId: string, given = ''): Promise<string> {
  if (!webpageId) return withoutGaps(given);
  const page = await getItemById('Webpage', webpageId);
  return withoutGaps(page?.body || page?.html || page?.info || '');
}
