/*
 * Follows one member from the sign-in to a claimed reward and the leaderboard. Saving sessions
 * brings up toasts for achievements, whose timing and place on the screen are checked; the
 * personal area then shows the reward, the score and the ranking that come of it.
 */
import { closeProgrammeHints, closeSavedHint, expect, test, type Page } from './app';
import { join, openPersonalArea } from './members';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true });

test('what a member does shows at once, and earns a reward', async ({ page, demo }) => {
  test.slow();
  await join(page, 'ines.moreau@orvane.example.org');
  const toastOf = (name: string) => page.getByRole('status').filter({ hasText: name });
  // The first day counts since the sign-in, waits for the hints, and shows for some seconds only.
  const firstDay = toastOf('Faithful').waitFor({ timeout: 60_000 });
  await page.getByRole('tab', { name: 'Programme' }).tap();
  await closeProgrammeHints(page);
  const save = button(page, /^Save$/);
  await expect(save.first()).toBeVisible();
  // The event's switch comes with the sync after the sign-in.
  await expect
    .poll(async () => (await demo.requests()).map(({ path }) => path).join())
    .toContain('/api/entities/events/reference/');
  // The wait began before the programme was opened, so a toast that has come and gone meanwhile
  // still counts.
  await firstDay;
  const toast = toastOf('Collector');
  const tabs = (await page.getByRole('tab', { name: 'More' }).boundingBox())!;
  // Without a box the end is Infinity, which keeps the poll going until the level has been drawn.
  const levelEnd = async () => {
    const level = await toast.getByText(/^Level/).boundingBox();
    return level ? level.y + level.height : Infinity;
  };
  for (let saved = 0; saved < 3; saved += 1) {
    await save.first().tap();
    if (saved === 0) await closeSavedHint(page);
    // The toast is demanded after the first and the third saving only. Each round ends once it is
    // hidden, so that the next can't mistake an old toast for a new one.
    if (saved !== 1) await expect(toast).toBeVisible();
    // The tabs stay in reach.
    if (saved === 0) await expect.poll(levelEnd, { intervals: [50] }).toBeLessThan(tabs.y);
    await expect(toast).toBeHidden();
  }

  await openPersonalArea(page);
  await button(page, 'My achievements').tap();
  // Two quick taps must still lead to one reward that can be opened.
  await button(page, 'Claim').dblclick();
  await button(page, 'Open reward').tap();
  await expect(page.getByText('A mug with the tide table')).toBeVisible();
  await button(page, 'close').tap();
  await expect(button(page, 'Claim')).toBeHidden();
  await button(page, 'My score').tap();
  await expect(page.getByText('Rewards claimed')).toBeVisible();
  await page.goBack();

  await button(page, 'Leaderboard').tap();
  await expect(button(page, /^1 .* \d+$/)).toBeVisible();
});
