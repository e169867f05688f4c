/*
 * Checks the shared texts as the receiver gets them: most tests build a message as HTML, run it
 * through `toSharedText` and compare its lines. The notes test goes further and writes to a
 * database of its own, so saving, grouping and sharing are covered together. The table at the end
 * feeds HTML straight to the converter.
 */
import { DatabaseManager } from '../../content/DatabaseManager';
import { setEventInfo } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { convertItemToNote, saveNote } from '../notes';
import { loadNotes } from '../personalLists';
import { toSharedText } from './sharedText';
import {
  getDetailsPageSharingMessage,
  getMyNotesSharingMessage,
  getMyProgrammeSharingMessage,
} from './sharingMessages';

test('a programme is shared as lines', () => {
  createTestStore().dispatch(setEventInfo({ id: 'event' }));
  const at = (start: string, end: string, name: string) => ({
    kind: 'Timeslot',
    name,
    start: `2026-06-12T${start}:00.000Z`,
    end: `2026-06-12T${end}:00.000Z`,
  });
  // The two sessions last 90 and 45 minutes, which makes the total of 2:15h. The poster has no
  // times, so it gets neither a time line nor a share of the total.
  const data = [
    at('09:00', '10:30', 'Opening'),
    at('11:00', '11:45', 'Salt & <silt>'),
    { kind: 'Programelement', name: 'A poster' },
  ];
  const day = '2026-06-12';
  const html = getMyProgrammeSharingMessage({ data: [{ day, data }], dayFormat: 'DD MMM' });
  expect(toSharedText(html).split('\n')).toEqual([
    ...['12 JUN', '', '09:00', 'Opening', '1:30h', ''],
    ...['11:00', 'Salt & <silt>', '0:45h', '', 'A poster', '', 'Total: 2:15h', ''],
  ]);
});

test('the sessions of a speaker are shared with their days, the talks of a session without', () => {
  createTestStore().dispatch(setEventInfo({ id: 'event' }));
  const talk = { kind: 'Timeslot', name: 'Tides', start: '2026-06-12T09:00:00.000Z' };
  const sections = [{ type: 'Timeslot', title: 'Talks', items: [talk] }];
  const linesOf = (item: object) =>
    toSharedText(getDetailsPageSharingMessage({ ...item, sections } as never)).split('\n');
  // Ada has no day of her own, so the talk names its day. The session is on the same day as the
  // talk, and the hour is enough.
  expect(linesOf({ kind: 'Person', name: 'Ada' })).toContain('12 Jun, 09:00');
  expect(linesOf({ ...talk, name: 'Opening' })).toContain('09:00');
});

test('notes are shared with those about what the organisers have removed', async () => {
  const event = 'shared-notes';
  createTestStore().dispatch(setEventInfo({ id: event, name: 'Congress' }));
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  // The plural of this type becomes the heading `TALKS`.
  database.write(() => database.create('Type', { id: 'talk', event, plural: 'Talks' }));
  const talk = { id: 'tides', kind: 'Timeslot', type: 'talk', name: 'Tides' };
  await saveNote(convertItemToNote(talk, '<p>Boats</p>'));
  // Has no type, so its group has no title. Such groups are sorted to the front, where no heading
  // of another group stands above them.
  await saveNote(convertItemToNote({ id: 'gone', name: 'Salt' }, '<p>Quotas</p>'));
  const html = await getMyNotesSharingMessage({ notes: await loadNotes() });
  expect(toSharedText(html).split('\n')).toEqual([
    ...['Congress', 'Salt', '', 'Quotas', ''],
    ...['TALKS', '', 'Congress', 'Tides', '', 'Boats', ''],
  ]);
});

// Pairs of HTML and expected text. Numbers of a list are filled up to three characters, so 9 gives
// `9--` and 10 gives `10-`. The underline is as long as its heading, five signs for `Tides`.
// Scripts vanish with their content, and a picture with a `data:` address keeps only its
// description.
test.each([
  ['<ul><li>One<li><p>Two</p></ul>', '---One\n---Two\n'],
  ['<ol start="9"><li>Nine</li><li>Ten</li></ol>', '9--Nine\n10-Ten\n'],
  ['a<br><br>b', 'a\n\nb\n'],
  [
    'See <a href="https://a.example/?x=1&amp;y">the map</a>',
    'See [the map] (https://a.example/?x=1&y) \n',
  ],
  ['<h1>Tides</h1>High<script>alert(1)</script>', 'Tides\n=====\n\nHigh\n'],
  ['<img src="a.png" alt="A buoy">&nbsp;&nbsp; &amp; more', '![A buoy] (a.png) & more\n'],
  ['Seen <img src="data:image/png;base64,AA=="> there', 'Seen ![image] there\n'],
])('%j becomes text', (html, text) => expect(toSharedText(html)).toBe(text));
