/*
 * Builds the home grid of the society and the plain list of its events from the demo's state. The
 * grid holds the society's settings, then the event tiles, then the fixed tiles; their places are
 * read from the letter drawings, so a tile is moved by redrawing its letters. Dates are counted
 * from the `today` that is passed in, so events move along with it.
 */
import { societySettings } from './society.ts';
import type { DemoState } from '../state.ts';
import { EVENT_IDS, type DemoEvent } from './events.ts';

type Entry = Record<string, unknown>;

const DAY = 86_400_000;

/**
 * The home's three layouts, one letter a tile. A letter stands in each cell that its tile covers;
 * two small tiles fill the height of a medium one.
 */
const LAYOUTS = {
  pp: ['CC', 'NW', 'TW', 'FM', 'AA', 'SJ', 'SQ', 'YB', 'DE', 'DK'],
  tp: ['CCW', 'NFM', 'TFM', 'AAB', 'SYJ', 'SYQ', 'DE', 'DK'],
  tl: ['CCWN', 'CCWT', 'FMAA', 'SYBJ', 'SYBQ', 'DE', 'DK'],
};

/**
 * Takes the first row with the letter, its first column there, and the width up to its last column
 * in that row. In `tl`, 'A' stands in 'FMAA', which gives row 2, col 2 and sizeX 2. A letter must
 * stand in each of the three layouts: a missing one gives row -1, and reading its cells throws.
 */
function placeIn(rows: string[], letter: string) {
  const row = rows.findIndex((cells) => cells.includes(letter));
  const cells = rows[row];
  const sizeX = cells.lastIndexOf(letter) - cells.indexOf(letter) + 1;
  return { row, col: cells.indexOf(letter), sizeX };
}

const gridOf = (letter: string) => ({
  pp: placeIn(LAYOUTS.pp, letter),
  tp: placeIn(LAYOUTS.tp, letter),
  tl: placeIn(LAYOUTS.tl, letter),
});

/**
 * Each letter must be one that the layouts use. An event without a line here, such as the board
 * retreat, gets neither size nor grid.
 */
const EVENT_TILES: Record<string, { letter: string; size: string }> = {
  [EVENT_IDS.congress]: { letter: 'C', size: 'large' },
  [EVENT_IDS.workshop]: { letter: 'W', size: 'medium' },
  [EVENT_IDS.forum]: { letter: 'F', size: 'medium' },
  [EVENT_IDS.masterClass]: { letter: 'M', size: 'medium' },
  [EVENT_IDS.fieldSchool]: { letter: 'S', size: 'medium' },
  [EVENT_IDS.assembly]: { letter: 'Y', size: 'medium' },
  [EVENT_IDS.dunes]: { letter: 'D', size: 'medium' },
  [EVENT_IDS.estuaries]: { letter: 'E', size: 'small' },
};

/** Midnight (UTC) of an event's first day. */
export const firstDayOf = (event: DemoEvent, today: number) =>
  new Date((Math.floor(today / DAY) + event.startsIn) * DAY);

/**
 * An event runs from 08:00 UTC on its first day to 20:00 UTC on its last. The first day counts
 * too, so two days end one day and 20 hours after the first midnight.
 */
function dates(event: DemoEvent, today: number) {
  const first = firstDayOf(event, today).getTime();
  return {
    start: new Date(first + 8 * 3_600_000).toISOString(),
    end: new Date(first + (event.days - 1) * DAY + 20 * 3_600_000).toISOString(),
  };
}

/**
 * The event's own `entry` is spread last so that it wins over the defaults: the dunes turn
 * `available` off, and the forum turns `hasStudioReleases` on. Picture names depend on the seed,
 * so another seed asks for other files.
 */
function eventEntry(event: DemoEvent, pictures: string, today: number): Entry {
  // An event that replaces another is looked up under the other's id, and so takes over its letter
  // and size.
  const tile = EVENT_TILES[event.replaces ?? event.id];
  return {
    _id: `tile-${event.id}`,
    kind: 'event',
    type: 'event',
    id: event.id,
    name: event.name,
    subtitle: event.subtitle,
    info: event.info,
    icon: `${pictures}/event-${event.seed}-icon.png`,
    banner: `${pictures}/event-${event.seed}-banner.png`,
    ...dates(event, today),
    available: true,
    hasStudioReleases: false,
    ...(tile && { size: tile.size, grid: gridOf(tile.letter) }),
    ...event.entry,
  };
}

const MEMBERSHIP = `<h2>Become a member</h2>
<p>Members read the journal, vote at the assembly and pay less for every meeting.</p>
<ul><li>Students: 20 a year</li><li>Everyone else: 65 a year</li></ul>
<p><a href="https://orvane.example.org/join">Join the society</a></p>`;

const CONTACT = `<h2>Write or call</h2>
<p>The office answers on weekdays from nine to four.</p>
<p><a href="mailto:office@orvane.example.org">office@orvane.example.org</a></p>`;

const TOPICS = ['Salt marshes', 'Dunes and beaches', 'Sea level', 'Fisheries', 'Jobs and study'];

function otherTiles(pictures: string): Entry[] {
  const tile = (letter: string, type: string, size: string, name: string, more: Entry = {}) => {
    // The key of the picture depends on the size: 'News' is small and has `icon`, 'Membership' is
    // medium and has `iconMd`.
    const icon = size === 'small' ? 'icon' : size === 'medium' ? 'iconMd' : 'iconLg';
    // 'All events' becomes 'all_events'. Both the tile's id and its picture's file name use this,
    // so a new name changes both.
    const file = name.toLowerCase().replaceAll(' ', '_');
    return {
      _id: `tile-${file}`,
      kind: 'tile',
      type,
      name,
      size,
      grid: gridOf(letter),
      [icon]: `${pictures}/tile-${file}-${size}.png`,
      available: true,
      ...more,
    };
  };
  return [
    tile('N', 'announcements', 'small', 'News'),
    tile('T', 'chat', 'small', 'Topics', {
      topicsIntro: 'Talk with other members.',
      topics: TOPICS.map((name, order) => ({ _id: `topic-${order}`, name, order, deleted: false })),
    }),
    tile('A', 'events', 'large', 'All events'),
    tile('J', 'ads', 'small', 'Journal', { url: 'https://orvane.example.org/journal' }),
    tile('Q', 'ads', 'small', 'Library', {
      accessRestrictions: 'pravik',
      url: 'https://orvane.example.org/library',
    }),
    tile('B', 'ads', 'medium', 'Membership', { content: MEMBERSHIP }),
    tile('K', 'ads', 'small', 'Contact', { content: CONTACT }),
  ];
}

export function societyGrid({ society, events, today }: DemoState, server: string): Entry[] {
  const pictures = `${server}/api/data/imagefiles`;
  // Events that another one replaces are left out, so that two tiles never claim the same place.
  // Those that replace nothing add undefined here, which matches no id.
  const replaced = events.map(({ replaces }) => replaces);
  const shown = events.filter(({ id }) => !replaced.includes(id));
  return [
    societySettings(society),
    ...shown.map((event) => eventEntry(event, pictures, today)),
    ...otherTiles(pictures),
  ];
}

/**
 * Hidden events are left out of this list, while the grid keeps them with their `hidden` flag.
 */
export const eventList = (events: DemoEvent[], server: string, today: number): Entry[] =>
  events
    .filter((event) => !event.entry.hidden)
    .map((event) => ({
      _id: event.id,
      name: event.name,
      subtitle: event.subtitle,
      tags: event.tags,
      ...dates(event, today),
      webIcon: `${server}/api/data/imagefiles/event-${event.seed}-icon.png`,
    }));
