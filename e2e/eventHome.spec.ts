/*
 * Checks an event's home screen: the order in which back closes things, and how news take the
 * place of the help text. The second test answers the news request itself, so it decides when
 * there are any.
 */
import { expect, openWorkshop, test, type Page } from './app';
import { drag } from './drag';

const EVENT = '6a11c0a57e00000000000002';
const NEWS = `**/api/data/announcements/published/${EVENT}`;

const society = (page: Page) => page.getByRole('tab', { name: 'Installed Events' });

// The first step back closes only the message and leaves its row in the list; the second leaves
// the event.
test('back closes a message first, then leaves the event', async ({ page }) => {
  await openWorkshop(page);
  await page.getByText('Rubber boots', { exact: true }).tap();
  await expect(page.getByRole('heading', { name: 'News Message' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'News Message' })).toBeHidden();
  await expect(page.getByText('Rubber boots', { exact: true })).toBeVisible();
  await page.goBack();
  await expect(society(page)).toBeVisible();
});

test('an event without news explains the app; its news come with a pull', async ({ page }) => {
  // The app's page and the news server have different origins, so the browser would withhold an
  // answer without this header.
  const headers = { 'Access-Control-Allow-Origin': '*' };
  // The handler reads this variable at each request: the first answers are an empty list, and
  // those after the assignment below hold one message.
  let news: object[] = [];
  await page.route(NEWS, (route) => route.fulfill({ json: news, headers }));
  await openWorkshop(page);
  const help = page.getByText('How to use the app');
  await expect(help).toBeVisible();
  // With no message there is no date to show, and the screen must not try to format one.
  await expect(page.getByText('Invalid date')).toBeHidden();
  news = [{ _id: 'tide', subject: 'The tide is early', body: '', date: '2027-01-01T08:00:00Z' }];
  // Not on a picture: it may just be changing places with its preview.
  await drag(page, { x: 200, y: 420 }, { x: 200, y: 650 });
  await expect(page.getByText('The tide is early')).toBeVisible();
  await expect(help).toBeHidden();
});
