/*
 * Builds the record of one of an event's web pages from a context and an index. The list of page
 * names sets the order: an index into it picks the page's id, title and text alike. Ids come from
 * the context, so a reference made by name and the page made by index depend on the same position.
 */
import type { Context } from './context.ts';
import { pictureId } from './pictureList.ts';
import { typeId } from './types.ts';

/**
 * This text is a function, unlike the constants below, because the event's name and the picture's
 * id differ from context to context.
 */
const about = (context: Context) => `<h1>Welcome to ${context.event.name}</h1>
<p>Everything you need is on your device: the programme, the people and the plans work <b>without a network</b>.</p>
<p><img src="image://id/${pictureId(context, 'photo-harbour')}" alt="The harbour in the morning"></p>
<h2>First steps</h2>
<ol><li>Look at the <a href="qz://programme">programme</a> and save what you like.</li>
<li>Find <a href="qz://speakers">speakers</a> and read their abstracts.</li>
<li>See where your room is on the <a href="qz://floorplan">floor plan</a>.</li></ol>
<p>Questions? Write to <a href="mailto:desk@orvane.example.org">the help desk</a>.</p>`;

const TRAVEL = `<h2>Getting here</h2>
<p>The venue stands beside the old lighthouse, ten minutes on foot from the station.</p>
<table><thead><tr><th>From</th><th>Line</th><th>Minutes</th></tr></thead>
<tbody><tr><td>Central station</td><td>Tram 4</td><td>6</td></tr>
<tr><td>Airport</td><td>Train, then tram 4</td><td>34</td></tr>
<tr><td>Ferry pier</td><td>On foot</td><td>12</td></tr></tbody></table>
<h3>By bicycle</h3>
<ul><li>Free parking at the north door</li><li>Rental bicycles at the pier<ul><li>Bring a lock</li><li>Helmets at the desk</li></ul></li></ul>
<p>Timetables: <a href="https://orvane.example.org/travel">orvane.example.org/travel</a></p>`;

const WIFI = `<h2>Wi-Fi</h2><p>Network <b>OrvaneGuest</b>, no password. The hall gets crowded: install your event before you enter.</p>
<h2>Quiet rooms</h2><p>There are two quiet rooms, one with a view. H<sub>2</sub>O is free at every corner.</p>
<h2>Code of conduct</h2><p>Be kind, be curious, and let others finish their sentences<sup>1</sup>.</p><p><small><sup>1</sup> Also in the question round.</small></p>`;

const BOARD =
  '<h2>Minutes of the last board meeting</h2><p>The budget was approved. The boat needs paint.</p>';

const MEMBERS =
  '<h2>Members’ lounge</h2><p>Coffee, charts and armchairs on level 2. Your badge opens the door.</p>';

/**
 * The order is part of the data: "board" stands at 3, so webpageId asks for webpage 3, and
 * webpageData(context, 3) must give the board's text. Insert or move a name only together with the
 * two lists in webpageData.
 */
export const WEBPAGES = ['about', 'travel', 'practical', 'board', 'members'] as const;
export type WebpageName = (typeof WEBPAGES)[number];

export const webpageId = (context: Context, name: WebpageName) =>
  context.id('webpage', WEBPAGES.indexOf(name));

export function webpageData(context: Context, index: number): Record<string, unknown> {
  const bodies = [about(context), TRAVEL, WIFI, BOARD, MEMBERS];
  const names = [
    'About the event',
    'Getting here',
    'Practical matters',
    'Board papers',
    'Members’ lounge',
  ];
  // An index outside 0 to 4 gives no error here, but a record whose name and text are undefined.
  const body = bodies[index];
  return {
    event: context.event.id,
    name: names[index],
    type: typeId(context, 'webpage'),
    // the app reads body, then html, then info
    ...(index === 1 ? { html: body } : { body }),
  };
}
