/*
 * Tests the conversation list by itself in the gallery, with made-up messages whose texts end in a
 * running number. The number in the address sets how many there are, and the numbers on screen
 * then tell which part of the list is drawn and where the reader is.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

// The gallery is served by `npm run gallery`.
const url = process.env.GALLERY_URL;
test.skip(!url, 'GALLERY_URL names no gallery');

async function openChat(page: Page, messages: number): Promise<Locator> {
  await page.goto(`${url}/?page=chat&messages=${messages}`);
  const chat = page.getByRole('heading', { name: 'Conversation', level: 2 }).locator('..');
  await chat.scrollIntoViewIfNeeded();
  return chat;
}

const top = async (row: Locator) => (await row.boundingBox())!.y;

test('a long conversation opens at its newest message and draws what is seen', async ({ page }) => {
  // The numbers start at 1000, so 5000 messages end at 5999. Fewer than 80 rows may exist in the
  // page at once.
  const chat = await openChat(page, 5000);
  await expect(chat.getByText('(5999)')).toBeInViewport();
  expect(await chat.getByText(/\(\d+\)$/).count()).toBeLessThan(80);
});

test('older messages come without a jump, newer ones leave the reader in peace', async ({
  page,
}) => {
  const chat = await openChat(page, 30);
  await chat.getByText('(1029)').hover();
  const wheel = () => page.mouse.wheel(0, -600);
  // Near the old end of the first 30, which run from 1000 to 1029; 995 below is therefore one that
  // was loaded later.
  const held = chat.getByText('(1006)');
  // One turn of the wheel may not be enough, so it is repeated until the row is in view.
  await expect(async () => {
    await wheel();
    await expect(held).toBeInViewport({ timeout: 500 });
  }).toPass();
  // Further ones are there already.
  await expect(chat.getByText('(995)')).toBeAttached();
  const before = await top(held);
  await page.getByRole('button', { name: 'Somebody writes' }).click();
  await expect(chat.getByRole('button', { name: 'Newest messages' })).toBeVisible();
  // The row may move by less than two pixels when a message arrives below it.
  expect(Math.abs((await top(held)) - before)).toBeLessThan(2);
  await chat.getByRole('button', { name: 'Newest messages' }).click();
  await expect(chat.getByText('(1030)')).toBeInViewport();
  // At the bottom again, the list follows new messages without the button.
  await page.getByRole('button', { name: 'Somebody writes' }).click();
  await expect(chat.getByText('(1031)')).toBeInViewport();
});
