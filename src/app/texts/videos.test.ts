/*
 * Checks which video id is read from an address, and which source a video gets from its address
 * and optional embed code. The expected source depends on the platform, so the tests for it set
 * the platform first.
 */
import { Platform } from 'react-native';
import { getVideoDetailsFromUrl, getYoutubeIdFromUrl } from './videos';

/**
 * Eleven characters, with a hyphen and an underscore among them; the address with a twelfth must
 * give false.
 */
const ID = 'abc-DEF_123';

it.each([
  [`https://youtu.be/${ID}`, ID],
  [`https://www.youtube.com/watch?v=${ID}&t=10`, ID],
  [`https://www.youtube.com/embed/${ID}?rel=0`, ID],
  [`https://www.youtube.com/live/${ID}`, ID],
  [`https://youtu.be/${ID}4`, false],
  [undefined, false],
])('reads the id of %s', (url, id) => expect(getYoutubeIdFromUrl(url)).toBe(id));

const youtube = `https://youtu.be/${ID}`;
const vimeo = 'https://vimeo.com/channels/sea/123456';
const embed = (address: string) => `<iframe src="${address}" width="640"></iframe>`;

// A usable embed address goes before the page's own, with "https:" added and "&amp;" decoded.
// Script addresses and ordinary pages must give no source.
it.each([
  [youtube, undefined, `https://www.youtube.com/embed/${ID}`],
  [vimeo, undefined, 'https://player.vimeo.com/video/123456'],
  [
    vimeo,
    embed('//player.vimeo.com/video/1?h=a&amp;b=c'),
    'https://player.vimeo.com/video/1?h=a&b=c',
  ],
  [vimeo, embed('javascript:alert(1)//'), undefined],
  ['javascript:"https://video.example.com"', undefined, undefined],
  ['https://video.example.com/live/1', undefined, 'https://video.example.com/live/1'],
  ['https://orvane.org', embed('https://orvane.org/film'), undefined],
])('shows %s with %s in a web view', (url, html, source) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  expect(getVideoDetailsFromUrl(url, html).source).toBe(source);
});

it('hands an id to the player of an iPhone', () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  expect(getVideoDetailsFromUrl(youtube)).toEqual({ type: 'YOUTUBE', source: ID });
});
