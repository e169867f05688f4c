/*
 * Plays two members on two devices who invite, answer, move and cancel an appointment, each seeing
 * the other's steps arrive. `inviteTomas` acts on one device and `acceptCoffee` on the other, and
 * each helper starts from the screen where the one before it ended. The clocks are set before
 * either member joins, since the proposed hours follow from them. The second test repeats the
 * invitation with the two devices showing different timezones.
 */
import { expect, passPictures, test, type Demo, type Page } from './app';
import { closeBanner, join, openDevice, openPersonalArea, signIn } from './members';

// Holds for actions such as taps; `expect` keeps its own timeout.
test.use({ actionTimeout: 30_000 });

/**
 * Takes the last match, as covered screens may still hold buttons of the same name. `exact` counts
 * only for strings: "Save" doesn't find "Saved", while a pattern may match any part of a name.
 */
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
  // The sum doesn't wrap at midnight, so the proposed hour and `later` have to stay within the
  // day: 9 + 13 gives 22. The minutes stay as they are, and 09:30 becomes 22:30.
  const wanted = Number(await hour.getAttribute('aria-valuenow')) + later;
  for (let step = 0; step < later; step++) await hour.press('ArrowDown');
  await expect(hour).toHaveAttribute('aria-valuenow', String(wanted));
  await button(page, 'Select').tap();
}

/** Who doesn't want to be invited can't be, on whatever way. */
async function expectClosedTomas(page: Page, demo: Demo) {
  const { eventSettings } = await demo.state();
  // The keys begin with the member's id, and 4712 is that of Tomás.
  const [key = ''] = Object.keys(eventSettings).filter((one) => one.startsWith('4712/'));
  await demo.has({
    eventSettings: { ...eventSettings, [key]: { ...eventSettings[key], available: false } },
  });
  await page.getByRole('searchbox').fill('Keane');
  await button(page, /Tomás Keane/).tap();
  await expect(page.getByText('does not allow new appointments')).toBeVisible();
  // Puts back the settings read at the start, or the invitation that follows would be refused as
  // well.
  await demo.has({ eventSettings });
  // The row that is left has to come anew.
  await page.getByRole('searchbox').fill('Nobody at all');
  await expect(button(page, /Tomás Keane/)).toBeHidden();
}

/**
 * With this text as the location, `acceptCoffee` still demands that "Respond" is wholly in view.
 */
const PLACE = 'Main building, second floor, next to the registration desk and the coffee bar';

/** Some hours after what the editor proposes: the next half hour. */
async function inviteTomas(page: Page, proposed: string, later: number, tryFirst = async () => {}) {
  await openMyProgramme(page);
  await button(page, /^Add an appointment/).tap();
  await button(page, 'Add appointment').tap();
  await page.getByPlaceholder('Title').fill('Coffee');
  // `later` counts from the proposed time, so a wrong proposal should show here and not as a wrong
  // appointment later.
  await expect(button(page, new RegExp(`^Start .* ${proposed}$`))).toBeVisible();
  await chooseStart(page, later);
  await button(page, /^Invite an attendee/).tap();
  // Runs while the choice of attendees is open, and has to leave it open for the search below.
  await tryFirst();
  await page.getByRole('searchbox').fill('Tomás');
  await button(page, /Tomás Keane/).tap();
  await page.getByPlaceholder('Location (optional)').fill(PLACE);
  await button(page, 'Save').tap();
  await button(page, "Don't Add").tap();
}

/** The chat says so at once, wherever the invited one is, and leads there. */
async function acceptCoffee(page: Page, start: string, end: string) {
  // `start` and `end` are times as this device shows them, which may differ from those of the
  // sender. Ends in "My Programme", with the appointment in it.
  await page.getByText('Inés Moreau: Coffee scheduled').tap();
  await expect(button(page, new RegExp(`${start}\\s+Coffee`))).toBeVisible();
  await expect(button(page, 'Respond')).toBeInViewport({ ratio: 1 });
  await button(page, 'Respond').tap();
  await expect(page.getByText(`${start} - ${end}`)).toBeVisible();
  await button(page, 'Accept').tap();
  await button(page, "Don't Add").tap();
  await expect(page.getByText('Accepted', { exact: true })).toBeVisible();
  await button(page, 'Close').tap();
  await button(page, 'Back').tap();
  await openMyProgramme(page);
  await expect(button(page, new RegExp(`^${start}\\s+Coffee`))).toBeVisible();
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
  // The members can join side by side because each page belongs to a browser context of its own.
  await Promise.all([
    join(ines, 'ines.moreau@orvane.example.org'),
    join(tomas, 'tomas.keane@orvane.example.org'),
  ]);

  await inviteTomas(ines, '09:30', 13, () => expectClosedTomas(ines, demo));
  await expect(button(ines, /^22:30\s+Coffee/)).toBeVisible();

  await acceptCoffee(tomas, '22:30', '23:30');
  // Covers Tomás's programme with another screen while Inés moves the appointment; going back to
  // it later shows whether the list has kept up.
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
  // Seeing the banner also proves that the change has reached this device before its list is
  // looked at.
  await closeBanner(tomas, 'Inés Moreau: Coffee updated');

  // Whoever comes back to the list sees it as it is now.
  await button(tomas, 'Back').tap();
  await button(tomas, /^My Programme/).tap();
  await button(tomas, /^23:30\s+Coffee/).tap();
  await button(tomas, 'Decline').tap();
  await closeBanner(ines, 'Tomás Keane: Coffee declined');
  await button(tomas, 'Close').tap();
  await expect(tomas.getByText('Nothing here yet...')).toBeVisible();

  // Declining empties only the list of Tomás. Inés keeps the appointment, marked as declined,
  // until she deletes it herself.
  await button(ines, /^23:30\s+Coffee/).tap();
  await expect(ines.getByText('Declined', { exact: true })).toBeVisible();
  await change(ines, 'Delete');
  await button(ines, 'Yes').tap();
  await expect(ines.getByText('Nothing here yet...')).toBeVisible();
});

/** An event at UTC-4, by the clock that the member wants to see. */
async function joinForum(page: Page, email: string, zone: 'event' | 'local') {
  await page.goto(process.env.APP_URL!);
  await button(page, /^Open Sea Forum/).tap();
  await button(page, 'Install').tap();
  await passPictures(page);
  const choice = button(page, `Use ${zone} timezone`);
  // The question has to be on the screen before the reload, or the reload would prove nothing
  // about asking again.
  await choice.waitFor();
  // Who reloads before an answer is asked again.
  await page.reload();
  await button(page, /^Open Sea Forum/).tap();
  await choice.tap();
  await page.getByRole('tab', { name: 'More' }).tap();
  await signIn(page, email);
}

test('members who go by different clocks find each other', async ({ page, browser, demo }) => {
  test.slow();
  const tomas = await openDevice(browser, demo, { timezoneId: 'Asia/Tokyo' });
  for (const device of [page, tomas]) await device.clock.install({ time: demo.at('12:00:00') });
  await Promise.all([
    joinForum(page, 'ines.moreau@orvane.example.org', 'event'),
    joinForum(tomas, 'tomas.keane@orvane.example.org', 'local'),
  ]);
  // 08:30 and eight hours make 16:30 at UTC-4, which is 20:30 UTC and 05:30 in Tokyo.
  await inviteTomas(page, '08:30', 8);
  await expect(button(page, /^16:30\s+Coffee/)).toBeVisible();

  // 20:30 UTC is the next morning in Tokyo.
  await acceptCoffee(tomas, '05:30', '06:30');
  // Adds one day in milliseconds. Noon read in UTC stays on the intended date, whatever timezone
  // the test machine has.
  const tomorrow = new Date(Date.parse(demo.at('12:00:00')) + 86_400_000);
  const weekday = tomorrow.toLocaleDateString('en-GB', { weekday: 'short', timeZone: 'UTC' });
  await expect(tomas.getByRole('tab', { selected: true })).toContainText(weekday);
});
