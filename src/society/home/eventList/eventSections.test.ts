/*
 * Checks which events are listed for a text and tags, and in which order, against a fixed time.
 */
import { eventSections } from './eventSections';

const NOW = Date.parse('2027-01-10');

/**
 * The odd entries matter: an end in milliseconds, an unreadable one, an empty one, and an event
 * without a name, which must not be listed.
 */
const EVENTS = [
  { _id: '1', name: 'Next month', start: '2027-02-01', end: '2027-02-02', tags: ['sea'] },
  { _id: '2', name: 'On now', subtitle: 'Harbour', start: '2027-01-09', end: '2027-01-11' },
  { _id: '3', name: 'Last year', start: '2026-01-01', end: '2026-01-02', tags: ['sea', 'dunes'] },
  { _id: '4', name: 'Last week', start: '2027-01-02', end: String(Date.parse('2027-01-03')) },
  { _id: '5', name: 'Unknown end', start: '2027-03-01', end: 'soon', tags: ['dunes'] },
  { _id: '6', start: '2027-03-01' },
  { _id: '7', name: 'No end', start: '2027-04-01', end: '' },
];

/**
 * Joins the ids of each section, so '2157' and '43' stand for four upcoming and two past events.
 */
const listed = (text = '', tags: string[] = []) =>
  eventSections(EVENTS, { text, tags }, NOW).map(({ data }) => data.map(({ _id }) => _id).join(''));

test.each([
  ['everything, by time', listed(), ['2157', '43']],
  ['a text within name or subtitle', listed('HARB '), ['2']],
  ['any of the tags', listed('', ['sea', 'dunes']), ['15', '3']],
  ['text and tag', listed('last', ['dunes']), ['3']],
  ['nothing', listed('nowhere'), []],
])('%s', (_, found, expected) => expect(found).toEqual(expected));
