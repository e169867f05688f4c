/*
 * Composes titles and abstracts out of fixed phrases. Each choice comes from a hash of the seed,
 * the index and a number that differs by purpose, so the same input gives the same text in any
 * order of calls. talkTitle cuts one hash into several choices, while abstractOf hashes anew for
 * each templated sentence and lets fill put words in place of the capitals. Adding, removing or
 * moving a phrase in a list therefore changes texts that were already in use.
 */
import { listOf, mix, pick } from './random.ts';

/**
 * Read by index in records.ts, without wrapping around. It has 48 entries, just what the largest
 * plans ask for; a plan with more topics would get undefined as a name. A semicolon after the last
 * entry would add an empty topic.
 */
export const TOPICS = listOf(`
  Salt marshes; Beach and dune dynamics; Sea level and tides; Coral and kelp;
  Sediment transport; Coastal towns; Fisheries and people; Remote sensing; Storms and surges;
  Estuaries; Citizen science; Ocean acoustics; Seabirds; Harbours and shipping; Blue carbon;
  Marine archaeology; Polar shores; Mangroves; Plankton; Deep water; Law and policy; Education;
  Numerical models; Instruments; Seagrass; Groundwater; Cliffs and rock; Barrier islands;
  Microplastics; Tidal energy; Lagoons; River deltas; Marine mammals; Nature-based protection;
  Data and open tools; Insurance and risk; Shellfish; Aquaculture; Fog and sea ice;
  Ocean colour; Heritage and memory; Wave physics; Invasive species; Dredging; Turbidity;
  Coastal health; Light and noise; Restoration
`);

/**
 * In lower case because most uses are in mid-sentence; talkTitle raises the first letter where a
 * subject opens the title.
 */
const SUBJECTS = listOf(`
  salt marsh edges; barrier islands; kelp forests; harbour silt; tidal creeks; shingle beaches;
  seagrass meadows; storm surges; dune grass; estuary mouths; oyster reefs; river plumes;
  sea caves; mudflats; breakwaters; coastal aquifers; spring tides; plankton blooms;
  sand spits; mangrove roots; rock pools; lagoon inlets
`);
/**
 * Each brings its own article or number, since the templates put only 'in' or 'from' before it.
 */
const PLACES = listOf(`
  the Corrin Isles; Kestrel Bay; the Marrow delta; a sheltered fjord; three northern ports;
  the Selwyn shelf; a growing harbour town; the Lower Tarn; two subtropical lagoons;
  the outer skerries; a rewilded polder
`);
const METHODS = listOf(`
  drone surveys; a century of tide tables; low-cost loggers; cores and luminescence dating;
  school classes; satellite altimetry; fishers’ logbooks; environmental DNA; acoustic moorings;
  a coupled wave model; kite photography
`);
const VERBS = [
  'Mapping',
  'Listening to',
  'Rebuilding',
  'Measuring',
  'Predicting',
  'Reading',
  'Protecting',
  'Following',
  'Counting',
];
/**
 * Only semicolons separate entries, so 'new tools, old questions' remains one lesson.
 */
const LESSONS = listOf(`
  what we learned in ten years; a plea for patience; first results; new tools, old questions;
  who decides?; lessons for small budgets; from data to decisions; the view from below;
  what the models miss
`);

/**
 * Needs at least one character: an empty text has no text[0], and the call throws.
 */
const capital = (text: string) => text[0].toUpperCase() + text.slice(1);

export function talkTitle(seed: number, index: number): string {
  // Unsigned, so the shifts and remainders below never give a negative position in a list.
  const n = mix(seed, index, 21);
  const subject = pick(SUBJECTS, n);
  const place = pick(PLACES, n >>> 5);
  const method = pick(METHODS, n >>> 9);
  // Different shifts let one hash make several choices. For n = 100000 the subject is 100000 % 22
  // = 10, 'oyster reefs', and the case is 6 % 5 = 1, which gives 'Oyster reefs and salt marsh
  // edges: what we learned in ten years'.
  switch ((n >>> 14) % 5) {
    case 0:
      return `${pick(VERBS, n >>> 17)} ${subject} in ${place}`;
    case 1:
      return `${capital(subject)} and ${pick(SUBJECTS, n >>> 6)}: ${pick(LESSONS, n >>> 17)}`;
    case 2:
      // The template has a plural verb, and this puts it right for the wave model. The text
      // searched for repeats the entry in METHODS, so both have to be changed together.
      return `What ${method} tell us about ${subject}`.replace(
        'a coupled wave model tell',
        'a coupled wave model tells',
      );
    case 3:
      return `${capital(subject)} under pressure: evidence from ${place}`;
    default:
      return `${pick(VERBS, n >>> 17)} ${subject} with ${method}`;
  }
}

/**
 * Part 0 bears the plain topic; later parts add a lesson to tell them apart.
 */
export const sessionTitle = (topic: string, part: number, seed: number, index: number) =>
  part > 0 ? `${topic}: ${pick(LESSONS, mix(seed, index, 22))}` : topic;

const OPENINGS = [
  'Along much of the coast, SUBJECT change faster than our maps of them.',
  'We know surprisingly little about how SUBJECT recover after a hard winter.',
  'Planners ask for one number, but SUBJECT rarely behave like a number.',
];
const QUESTIONS = [
  'We asked how much of that change is seasonal, and how much of it stays.',
  'This study compares two neighbouring sites that were managed in opposite ways.',
  'Our aim was a forecast that a harbour office can use on an ordinary computer.',
];
const WAYS = [
  'Over NUMBER months we combined METHOD with weekly visits on foot, in every kind of weather.',
  'The record holds NUMBER profiles from PLACE, all checked by two people independently.',
  'We placed NUMBER sensors in PLACE and compared them with METHOD.',
];
/**
 * Added without fill, so a placeholder in capitals would show up in the abstract as it is.
 */
const FINDINGS = [
  'The signal is clear in spring and nearly absent in late summer, when vegetation holds the surface together.',
  'Sites with open access to sediment gained height, while those behind a wall lost between two and nine millimetres a year.',
  'Most of the movement happened in fewer than ten nights, which a monthly survey would have missed altogether.',
  'Local memory and measured data agreed more often than either group had expected.',
  'Half of the variation disappears once wind direction is taken into account; the rest follows the spring tides.',
  'Three of the loggers were lost, and their neighbours show why: the bank beneath them moved eleven metres in one night.',
  'Where children had planted the first rows, the surface was measurably calmer after two years.',
  'The simplest model was also the best one, as long as it knew the time of high water.',
  'Salt reached further inland than any map shows, but never stayed longer than four days.',
  'Noise from the shipping lane hides the effect on weekdays; on Sundays it is plain to hear.',
  'The difference between the sites is small, steady and, over thirty years, as tall as a person.',
];
const CLOSINGS = [
  'The method costs less than a day of boat time, and all data and scripts are open.',
  'We close with three recommendations for towns that have to decide before the evidence is complete.',
  'A longer record is needed, and we would like to find partners on other coasts.',
  'The next season will show whether the pattern holds when the sand runs out.',
];

/**
 * Each replace changes only the first match, so a template may hold a placeholder once. NUMBER
 * becomes 12 to 151: n = 100000 gives 12 + 12 = 24.
 */
const fill = (text: string, n: number) =>
  text
    .replace('SUBJECT', pick(SUBJECTS, n))
    .replace('METHOD', pick(METHODS, n >>> 5))
    .replace('PLACE', pick(PLACES, n >>> 9))
    .replace('NUMBER', String(12 + ((n >>> 13) % 140)));

/** Some 1,500 characters in four paragraphs. */
export function abstractOf(seed: number, index: number): string {
  let text = '';
  let round = 0;
  // Arguments are evaluated from left to right: both hashes see the same round, and only then does
  // it go up. The order of the say calls is thus part of the result.
  const say = (list: string[]) =>
    fill(pick(list, mix(seed, index, 31, round)), mix(seed, index, 32, round++));
  text += `<p><b>Background.</b> ${say(OPENINGS)} ${say(QUESTIONS)}</p>`;
  text += `<p><b>Methods.</b> ${say(WAYS)} ${say(WAYS)}</p>`;
  text += '<p><b>Results.</b>';
  let finding = mix(seed, index, 33);
  // Counting on from a hashed start uses all eleven findings before one could return. The limit
  // counts markup too, and is checked before each sentence, so the text ends a little above it;
  // the outlook comes on top.
  while (text.length < 1290) text += ` ${pick(FINDINGS, finding++)}`;
  return `${text}</p><p><b>Outlook.</b> ${say(CLOSINGS)}</p>`;
}
