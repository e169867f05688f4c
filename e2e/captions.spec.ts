/*
 * Follows one reader of live captions through a change of language and a loss of network, while a
 * second page speaks as the moderator. The moderator's page also shows which languages are asked
 * for, which tells the test when a choice has arrived. At the end the whole log is read, so a
 * caption that is lost, doubled or out of order fails the test.
 */
import { expect, openApp, session, test, type Page } from './app';
import { openDevice } from './members';

const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();
const text = (page: Page, name: string) =>
  page.getByText(name, { exact: true }).filter({ visible: true }).last();

async function openCards(page: Page) {
  await openApp(page);
  await page.getByRole('button', { name: /Marrow Creek/ }).tap();
  await button(page, 'Install').tap();
  await page.getByRole('tab', { name: 'More' }).tap();
  await text(page, 'Sessions by day').tap();
  await page.getByRole('searchbox').fill('Salt marshes');
  await session(page, 'Salt marshes').tap();
  await page.getByRole('tab', { name: 'Interactive' }).tap();
}

test('who reads along in another language misses nothing while the network is gone', async ({
  browser,
  context,
  demo,
  page,
}) => {
  const { stage } = await demo.rooms();
  const moderator = await openDevice(browser, demo);
  await moderator.goto(`${demo.url}/backstage/live/${stage}/`);
  const say = async (words: string) => {
    await moderator.getByLabel('Words').fill(words);
    await button(moderator, 'Say').click();
  };
  await openCards(page);
  await button(moderator, 'On').click();
  await button(page, 'View captions').tap();
  await say('Are there any questions?');
  await expect(text(page, 'Are there any questions?')).toBeVisible();

  await button(page, 'English').tap();
  await text(page, 'German').tap();
  // Waiting here makes sure that the reader's own choice is stored before the other one overwrites
  // it.
  await expect(moderator.getByText('Languages: en, de')).toBeVisible();
  // Of a reader who chose in the same moment, and did not know of German yet.
  await demo.changeSession(stage!, { attendeeCaptionLanguages: ['en', 'fr'] });
  // German has to return beside French, although the change above left it out.
  await expect(moderator.getByText('Languages: en, fr, de')).toBeVisible();
  await say('We begin with the tide gauges.');
  await expect(text(page, 'Wir beginnen mit den Pegeln.')).toBeVisible();

  await context.setOffline(true);
  await say('Low water is at four.');
  // The sentence must have been spoken before the network returns, or the reader would have no gap
  // to fill.
  await expect(moderator.getByRole('article').getByText('Low water is at four.')).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByText(/Low water is at four/)).toBeVisible({ timeout: 20_000 });
  await say('See you there.');
  await expect(page.getByText('(de) See you there.')).toBeVisible();
  const lines = await page.getByRole('log').locator('> *').allInnerTexts();
  // Empty rows are dropped first. The first caption stays in English because it came before the
  // switch to German.
  expect(lines.filter(Boolean).slice(-4)).toEqual([
    'Are there any questions?',
    'Wir beginnen mit den Pegeln.',
    // Its translation may come before the network is gone.
    expect.stringMatching(/^(\(de\) )?Low water is at four\.$/),
    '(de) See you there.',
  ]);
});
