/*
 * Lets two members on separate devices go through a whole acquaintance: find, request, accept,
 * remove and block. What one does has to appear on the other's device, so the steps alternate
 * between the two and each waits for the trace of the last. Single failures are ordered from the
 * demo server just before the request they are to hit, and barrier checks run on screens that have
 * come to rest.
 */
import { expect, test, type Page } from './app';
import { closeBanner, join, openDevice, openPersonalArea } from './members';
import { seriousViolations } from './seriousViolations';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true });

/** Everybody can use the screen, once nothing on it moves any more. */
const expectNoBarriers = (page: Page) =>
  expect.poll(() => seriousViolations(page), { timeout: 30_000 }).toEqual([]);

/** The second of two taps comes when another button stands there: soon, also on a busy machine. */
const tapOnceItIs = (page: Page, place: { x: number; y: number }, name: string) =>
  page.evaluate(
    async ([x, y, text]) => {
      // Runs inside the page and takes whatever button lies on top at this point, twenty pixels in
      // from the corner of the old one, just as a finger would.
      const button = () => document.elementFromPoint(x, y)?.closest<HTMLElement>('[role=button]');
      while (!button()?.textContent.includes(text)) await new Promise(requestAnimationFrame);
      await new Promise((resolve) => setTimeout(resolve, 100));
      button()!.click();
    },
    [place.x + 20, place.y + 20, name] as const,
  );

test('two members find each other and swap how to be reached', async ({ page, browser, demo }) => {
  test.slow();
  const tomas = page;
  const ines = await openDevice(browser, demo);
  await Promise.all([
    join(tomas, 'tomas.keane@orvane.example.org'),
    join(ines, 'ines.moreau@orvane.example.org'),
  ]);

  // The first request for the countries breaks off, yet the filter by country has to work a few
  // lines on.
  await demo.misbehave({ path: 'userCountries', how: 'cutConnection', times: 1 });
  await ines.getByText('Members who are here').tap();
  await expectNoBarriers(ines);
  await button(ines, 'Country').tap();
  await ines.getByRole('radio', { name: /Ireland/ }).tap();
  // Surname first, half a first name and no accent: the search has to find Tomás Keane all the
  // same.
  await ines.getByRole('searchbox').fill('keane tom');
  await expect(ines.getByText('Cormac', { exact: false })).toBeHidden();
  await demo.misbehave({ path: 'getFriendship', how: 'status', times: 1 });
  await button(ines, /Tomás Keane/).tap();
  await button(ines, /reload screen/i).tap();
  const connect = button(ines, 'Connect');
  // A trial tap does everything but tap. It waits until the button stands still, so that the box
  // measured next is its final place.
  await connect.tap({ trial: true });
  // Started before the first tap and awaited after it, so that the page is already watching when
  // the button changes.
  const second = tapOnceItIs(ines, (await connect.boundingBox())!, 'Cancel contact request');
  await connect.tap();
  await second;
  // The second tap landed on the cancel button right after it appeared, and the request must still
  // stand.
  await expect(button(ines, 'Cancel contact request')).toBeVisible();
  await expect(button(ines, /^Call/)).toBeHidden();

  await closeBanner(tomas, 'Inés Moreau sent you a contact request.');
  await openPersonalArea(tomas);
  await button(tomas, 'My contacts 1').tap();
  await expect(button(tomas, 'Accept')).toBeVisible();
  await expectNoBarriers(tomas);
  await button(tomas, 'Accept').tap();
  await button(tomas, 'Inés Moreau is now a contact!').tap();
  await expect(button(tomas, 'Call +33 1 99 00 47 11')).toBeVisible();

  await closeBanner(ines, 'Tomás Keane accepted your contact request.');
  await expect(button(ines, 'Call +353 20 910 4712')).toBeVisible();
  await expectNoBarriers(ines);
  await button(ines, 'Menu').tap();
  await button(ines, 'Remove contact').tap();
  await expect(ines.getByText('Friend removed')).toBeVisible();
  await expect(button(ines, /^Call/)).toBeHidden();

  await button(ines, 'Menu').tap();
  await button(ines, 'Block user').tap();
  await expect(ines.getByText('User is blocked.')).toBeVisible();
  await tomas.goBack();
  // Being blocked takes the other member out of the list, so the profile is reached by its address
  // instead.
  await button(tomas, /Inés Moreau/).waitFor({ state: 'detached' });
  await tomas.goto(`${process.env.APP_URL}/?user=4711`);
  // Has to listen before the tap, or a quick refusal would be over before anybody waits for it.
  const refusal = tomas.waitForResponse(/friendRequest$/);
  await button(tomas, 'Connect').tap();
  expect((await refusal).status()).toBe(403);
  await button(tomas, 'Ok').tap();
  await expect(button(tomas, 'Connect')).toBeEnabled();
  await ines.context().close();
});
