import { Parser } from 'htmlparser2';

/** A new line starts where one of these begins or ends. */
const BLOCKS = new Set(
  'address article blockquote br dd div dl dt footer h1 h2 h3 h4 h5 h6 header hr li ol p pre section table td th tr ul'.split(
    ' ',
  ),
);
const HIDDEN = new Set(['script', 'style', 'template']);

/** Links keep their text alone; blank lines and runs of blanks collapse. */
export function htmlToText(html: string): string {
  let text = '';
  let hidden = 0;
  const parser = new Parser({
    onopentagname(name) {
      if (HIDDEN.has(name)) hidden += 1;
      if (BLOCKS.has(name)) text += '\n';
    },
    ontext(piece) {
      if (!hidden) text += piece.replace(/\s+/g, ' ');
    },
    onclosetag(name) {
      if (HIDDEN.has(name)) hidden -= 1;
      if (BLOCKS.has(name)) text += '\n';
    },
  });
  parser.end(html);
  const lines = text.split('\n').map((line) => line.replace(/ +/g, ' ').trim());
  return lines.filter(Boolean).join('\n');
}

const UNSEEN = /<!--[\s\S]*?(?:-->|$)|<(script|style|template)\b[\s\S]*?(?:<\/\1\s*>|$)/gi;
const INSIDE_WORDS = /<\/?(?:a|b|em|font|i|mark|small|span|strong|sub|sup|u)\b[^<>]*>/gi;
const TAG = /<[a-z/!?][^<>]*>/gi;
const ENTITY = /&#?\w+;/g;

const characters = new Map<string, string>();

function characterOf(entity: string): string {
  const known = characters.get(entity);
  if (known !== undefined) return known;
  // Blanks of all kinds come out empty.
  const character = htmlToText(entity) || ' ';
  characters.set(entity, character);
  return character;
}

/**
 * The words of a piece of HTML. Searches go through all texts of an event: patterns need a third of the
 * parser's time.
 */
export const wordsIn = (html: string): string =>
  html
    .replace(UNSEEN, ' ')
    .replace(INSIDE_WORDS, '')
    .replace(TAG, ' ')
    .replace(ENTITY, characterOf)
    .trim();
