import { expect, test, type Page } from './app';
import { closeBanner, join, openDevice, openPersonalArea } from './members';

test.use({ actionTimeout: 30_000 });

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();

async function openMyProgramme(page: Page) {
  await openPersonalArea(page);
  await button(page, /^My Programme/).tap();
  await expect(page.getByRole('heading', { name: 'My Programme' })).toBeVisible();
}

/** Turns the wheel of the hours to a later one. */
async function chooseStart(page: Page, later: number) {
  await button(page, /^Start/).tap();
  const hour = page.getByRole('spinbutton', { name: 'Hour' });
  const wanted = Number(await hour.getAttribute('aria-valuenow')) + later;
  for (let step = 0; step < later; step++) await hour.press('ArrowDown');
  await expect(hour).toHaveAttribute('aria-valuenow', String(wanted));
  await button(page, 'Select').tap();
}

async function change(page: Page, how: string) {
  await button(page, 'More options').tap();
  await button(page, how).tap();
}

test('two members plan a meeting, move it and call it off', async ({
  page: ines,
  browser,
  demo,
}) => {
  test.slow();
  // Both go by the event's clocks, wherever they are.
  const tomas = await openDevice(browser, demo, { timezoneId: 'America/New_York' });
  // Late in the evening the meetings of today would be over.
  for (const page of [ines, tomas]) await page.clock.install({ time: demo.at('08:00:00') });
  await Promise.all([
    join(ines, 'ines.moreau@orvane.example.org'),
    join(tomas, 'tomas.keane@orvane.example.org'),
  ]);

  await openMyProgramme(ines);
  await button(ines, /^Add an appointment/).tap();
  await button(ines, 'Add appointment').tap();
  await ines.getByPlaceholder('Title').fill('Coffee');
  // The next half hour is proposed, by the event's clocks.
  await expect(button(ines, /^Start: .* 09:30$/)).toBeVisible();
  await chooseStart(ines, 13);
  await button(ines, /^Invite an attendee/).tap();
  await ines.getByRole('searchbox').fill('Tomás');
  await button(ines, /Tomás Keane/).tap();
  await ines.getByPlaceholder('Location (optional)').fill('Foyer');
  await button(ines, 'Save').tap();
  await button(ines, "Don't Add").tap();
  await expect(button(ines, /^22:30\s+Coffee/)).toBeVisible();

  // The chat says so at once, wherever he is, and leads there.
  await tomas.getByText('Inés Moreau: Coffee scheduled').tap();
  await expect(button(tomas, /22:30\s+Coffee/)).toBeVisible();
  await button(tomas, 'Respond').tap();
  await expect(tomas.getByText('22:30 - 23:30')).toBeVisible();
  await button(tomas, 'Accept').tap();
  await button(tomas, "Don't Add").tap();
  await expect(tomas.getByText('Accepted', { exact: true })).toBeVisible();
  await button(tomas, 'Close').tap();
  await button(tomas, 'Back').tap();
  await openMyProgramme(tomas);
  await expect(button(tomas, /^22:30\s+Coffee/)).toBeVisible();
  await button(tomas, /^Add an appointment/).tap();
  await closeBanner(ines, 'Tomás Keane: Coffee accepted');

  await button(ines, /^22:30\s+Coffee/).tap();
  await expect(ines.getByText('Accepted', { exact: true })).toBeVisible();
  await change(ines, 'Edit');
  await chooseStart(ines, 1);
  await button(ines, 'Save').tap();
  await button(ines, 'Resend').tap();
  await button(ines, "Don't Add").tap();
  await expect(button(ines, /^23:30\s+Coffee/)).toBeVisible();
  await closeBanner(tomas, 'Inés Moreau: Coffee updated');

  // Whoever comes back to the list sees it as it is now.
  await button(tomas, 'Back').tap();
  await button(tomas, /^My Programme/).tap();
  await button(tomas, /^23:30\s+Coffee/).tap();
  await button(tomas, 'Decline').tap();
  await closeBanner(ines, 'Tomás Keane: Coffee declined');
  await button(tomas, 'Close').tap();
  await expect(tomas.getByText('Nothing here yet...')).toBeVisible();

  await button(ines, /^23:30\s+Coffee/).tap();
  await expect(ines.getByText('Declined', { exact: true })).toBeVisible();
  await change(ines, 'Delete');
  await button(ines, 'Yes').tap();
  await expect(ines.getByText('Nothing here yet...')).toBeVisible();
});
