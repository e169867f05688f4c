/*
 * Checks how a web page's text is chosen and stripped of empty paragraphs, and how advertisement
 * settings are completed before the first item is picked.
 */
import { DatabaseManager } from '../../content/DatabaseManager';
import { completeBanner, firstItemOf } from './bannerSettings';
import { readText } from './webpageText';

test('a web page shows its first text, without the gaps that editors leave', async () => {
  await DatabaseManager.setEventId('home-event');
  const database = await DatabaseManager.getInstance();
  const html = '<p></p><p>Tides</p><p><br></p><p class="x"></p>';
  database.write(() => {
    // The empty body falls through to html, which wins over info, so 'Old' must not appear.
    database.create('Webpage', { id: 'tides', event: 'home-event', body: '', html, info: 'Old' });
  });
  expect(await readText('tides')).toBe('<p>Tides</p><p class="x"></p>');
  expect(await readText('gone')).toBe('');
  expect(await readText('', '<p></p>Given')).toBe('Given');
  await DatabaseManager.resetEventInstance();
});

const items = ['a', 'b', 'c'].map((_id) => ({ _id }));

// The 'list' row has a high chance to show that this order ignores it. For 'random', 0.7 * 3 items
// = 2.1, rounded down to 2.
test.each([
  ['list', 0.9, 0],
  ['random', 0, 0],
  ['random', 0.7, 2],
])('advertisements in %p order begin, at chance %p, with number %p', (order, chance, first) => {
  expect(firstItemOf(completeBanner({ order, items }), chance)).toBe(first);
});

test('an event may leave out any setting of its advertisements', () => {
  expect(completeBanner()).toEqual({ duration: 1000, order: 'list', items: [] });
  // A stored null counts as left out, just like a missing field.
  expect(completeBanner({ duration: null, items })).toEqual({
    duration: 1000,
    order: 'list',
    items,
  });
});
