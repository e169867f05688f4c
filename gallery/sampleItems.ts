/*
 * Supplies content items of each kind for the list examples, chosen for their extremes: very long
 * names, names written from right to left, missing fields, and flags that change how a row looks.
 * Sessions share defaults through a small builder, while the other kinds are written out. Items
 * with a picture come from functions, so the caller decides on the photo. Some examples pick items
 * by position, so the order of the lists matters.
 */
import type { ContentItem } from '../src/components/rows/contentItem';

const LONG =
  'Sediment, storms and the slow return of seagrass meadows: twenty years of measurements along the northern coast and what they mean for the next harbour';
const ARABIC = 'عودة مروج الأعشاب البحرية بعد العواصف على الساحل الشمالي';
const HEBREW = 'ד״ר נועה לוי, אוניברסיטת חיפה';

/**
 * Takes negative values for the past and gives UTC text. It runs once as the module loads, so the
 * distance to the present shifts while the page stays open.
 */
const minutesFromNow = (minutes: number) => new Date(Date.now() + minutes * 60_000).toISOString();

/**
 * The fields are spread last and win over the defaults, even when they are null: that is how the
 * session "bare" loses its times and place. Nested objects are replaced, not merged.
 */
const session = (id: string, fields: ContentItem): ContentItem => ({
  id,
  kind: 'Timeslot',
  name: 'Coastal towns',
  start: '2027-03-04T09:00:00.000Z',
  end: '2027-03-04T10:30:00.000Z',
  isFavorite: null,
  place: { name: 'Great Hall' },
  ...fields,
});

/**
 * Callers take the first two, the first three or the second of these, so add new ones at the end.
 * The session "now" starts 20 minutes before loading and ends 25 minutes after, so it is running
 * when the page opens.
 */
export const sessions: ContentItem[] = [
  session('short', { name: 'Tides', subNameList: 'Quang Đặng' }),
  session('long', { name: LONG, subNameList: 'Ada Okafor, Ines Peeters, Quang Đặng and others' }),
  session('now', { name: LONG, start: minutesFromNow(-20), end: minutesFromNow(25) }),
  session('saved', {
    name: 'Slow water',
    isFavorite: true,
    params: { highlighted: true },
    subNameList: 'Sponsored by Harbour Instruments',
  }),
  session('registration', {
    name: 'Hands-on with tide gauges',
    params: { registrationRequired: true, registrationUrl: 'https://example.org/register' },
  }),
  session('arabic', { name: ARABIC, subNameList: HEBREW }),
  session('bare', { name: 'Still without a time', start: null, end: null, place: null }),
];

/**
 * Covers three states of isFavorite: null, true and not given at all. The colour sits in params
 * here, whereas classifiers carry it on the item itself.
 */
export const posters: ContentItem[] = [
  { id: 'p1', kind: 'Programelement', name: LONG, subNameList: 'Ada Okafor', isFavorite: null },
  {
    id: 'p2',
    kind: 'Programelement',
    name: 'Fish ladders',
    params: { color: '#d98e4a' },
    isFavorite: true,
  },
  { id: 'p3', kind: 'Programelement', name: ARABIC },
];

/**
 * The first appointment is half an hour long and began five minutes before loading. The second is
 * marked as deleted and has no location.
 */
export const appointments: ContentItem[] = [
  {
    id: 'a1',
    kind: 'Appointment',
    title: 'Ada Okafor and Ines Peeters',
    location: 'Café, level 1',
    start: minutesFromNow(-5),
    end: minutesFromNow(25),
  },
  {
    id: 'a2',
    kind: 'Appointment',
    title: 'Quang Đặng',
    start: '2027-03-05T13:00:00.000Z',
    end: '2027-03-05T13:30:00.000Z',
    deleted: true,
  },
];

/**
 * Only the first person gets the photo; the other two show a row without one, with a long name and
 * with Hebrew text.
 */
export const persons = (photo: string): ContentItem[] => [
  { id: 'ada', kind: 'Person', name: 'Ada Okafor', imageUrl: photo, isFavorite: true },
  {
    id: 'ines',
    kind: 'Person',
    name: 'Prof. Dr. Ines Maria Peeters-van den Broeck de la Fontaine',
    subNameList: 'Professor of coastal engineering, University of Antwerp, Department of Water',
  },
  { id: 'noa', kind: 'Person', name: HEBREW, subNameList: 'חיפה' },
];

/**
 * Each institution tests one thing: a logo with a bookmark, a highlighted row with long text, a
 * name alone, and a flag that hides the logo.
 */
export const institutions = (photo: string): ContentItem[] => [
  {
    id: 'i1',
    kind: 'Institution',
    name: 'Harbour Instruments',
    subNameList: 'Stand 12',
    imageUrl: photo,
    isFavorite: true,
  },
  {
    id: 'i2',
    kind: 'Institution',
    name: 'The International Association of Lighthouse Keepers and Signal Engineers',
    subNameList: 'Stand 140, beside the coffee bar in the second hall',
    params: { highlighted: true },
  },
  { id: 'i3', kind: 'Institution', name: ARABIC },
  {
    id: 'i4',
    kind: 'Institution',
    name: 'With its logo hidden',
    params: { hideLogoFromList: true },
  },
];

/**
 * Goes from an icon with a colour, to a colour alone, to neither, so a row has to cope without
 * both.
 */
export const classifiers: ContentItem[] = [
  {
    id: 'c1',
    kind: 'Classifier',
    name: 'Waves',
    color: '#0f6f73',
    params: { icon: 'material::waves' },
  },
  {
    id: 'c2',
    kind: 'Classifier',
    name: 'Everything that grows between the tides',
    color: '#ffd166',
  },
  { id: 'c3', kind: 'Classifier', name: 'Without a colour' },
];

/**
 * Varies the mimeType, including a link without one. The web page has no url and stays last,
 * because one example takes the first four to get links only.
 */
export const links: ContentItem[] = [
  {
    id: 'l1',
    kind: 'Link',
    name: 'Slides',
    url: 'https://example.org/a.pdf',
    mimeType: 'application/pdf',
  },
  {
    id: 'l2',
    kind: 'Link',
    name: 'Film of the harbour',
    url: 'https://example.org/a',
    mimeType: 'video/mp4',
  },
  { id: 'l3', kind: 'Link', name: LONG, url: 'https://example.org', mimeType: 'text/html' },
  { id: 'l4', kind: 'Link', name: 'Something else', url: 'https://example.org' },
  { id: 'w1', kind: 'Webpage', name: 'How to get there' },
];
