/*
 * Drives the rich text editor of the gallery: its buttons and dialogs stand in the page, the text
 * itself in an iframe, so the two are looked up separately. Each test starts from openNote with
 * the same note. The first three edit it and compare what save reads from the page with the HTML
 * they expect; the last two step into the frame, to silence its answers or to run the scripts that
 * the app would send.
 */
import { expect, test, type FrameLocator, type Locator, type Page } from '@playwright/test';
import { actions, handleAction } from '../src/components/richText/bridge';

// The gallery is served by `npm run gallery`.
const url = process.env.GALLERY_URL;
test.skip(!url, 'GALLERY_URL names no gallery');

/**
 * Quotes, an apostrophe, a backslash, a closing script tag and a line separator can each break a
 * script or markup into which text is put unescaped. The first test expects them back unchanged.
 */
const start = `<p>Ask about "sepsis", it's in C:\\notes &lt;/script&gt;\u2028next</p>`;
const link = '<p><a href="qz://Map">The map</a></p>';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const stored = (page: Page) => page.getByTestId('stored').textContent();

async function openNote(page: Page): Promise<FrameLocator> {
  await page.goto(`${url}/?page=richText`);
  const editor = page.frameLocator('iframe').first();
  await expect(editor.getByText('Ask about')).toBeVisible();
  return editor;
}

/**
 * Puts the cursor behind a text. After a tap the editor would set it once more, a moment later and
 * perhaps after the next key.
 */
async function putCursor(text: Locator) {
  // Focus comes first, since focusing may move the selection. Then the element's whole content is
  // selected and collapsed to its end, which leaves the cursor behind the last character and still
  // inside the element.
  await text.evaluate((element) => {
    element.closest<HTMLElement>('[contenteditable=true]')!.focus();
    getSelection()!.selectAllChildren(element);
    getSelection()!.collapseToEnd();
  });
}

async function save(page: Page) {
  // The old text is kept on the element itself, so that the poll can tell when a new one has
  // arrived. A save that yields the same text would wait here until it times out, so something
  // must have changed since the last one.
  await page.getByTestId('stored').evaluate((one) => (one.dataset.before = one.textContent!));
  await button(page, 'Save').click();
  await expect
    .poll(() =>
      page.getByTestId('stored').evaluate((one) => one.dataset.before !== one.textContent),
    )
    .toBe(true);
  return stored(page);
}

test('what is written with keys and buttons comes back and opens again as it was', async ({
  page,
}) => {
  const editor = await openNote(page);
  await putCursor(editor.getByText('The map'));
  await page.keyboard.press('Enter');
  await page.keyboard.type('Bring ');
  await button(page, 'Bold').click();
  await expect(button(page, 'Bold')).toHaveAttribute('aria-pressed', 'true');
  await page.keyboard.type('both');
  await button(page, 'Bold').click();
  await expect(button(page, 'Bold')).toHaveAttribute('aria-pressed', 'false');
  await page.keyboard.type(' cards');
  await page.keyboard.press('Enter');
  await button(page, 'Bulleted list').click();
  await expect(button(page, 'Bulleted list')).toHaveAttribute('aria-pressed', 'true');
  await page.keyboard.type('blue');
  await page.keyboard.press('Enter');
  await page.keyboard.type('green ');
  await button(page, 'Add picture').click();
  await expect(editor.getByRole('img', { name: 'Photo' })).toBeVisible();
  await page.keyboard.type('!');

  // Splitting at the picture leaves the text on both sides of it, so its encoded bytes need not be
  // spelled out.
  const picture = /<img src="data:image\/gif;base64,[\w+/=]+" alt="Photo">/;
  const written = await save(page);
  const [before, after] = written!.split(picture);
  expect(before).toBe(
    `${start}${link}<p>Bring <strong>both</strong> cards</p><ul><li><p>blue</p></li><li><p>green `,
  );
  expect(after).toBe('!</p></li></ul>');

  await button(page, 'Open again').click();
  await expect(editor.getByText('blue')).toBeVisible();
  await putCursor(editor.getByText('blue'));
  await page.keyboard.type('x');
  // Only the one letter may differ, so opening and saving lost nothing, the picture included.
  expect(await save(page)).toBe(written!.replace('blue', 'bluex'));
});

test('a touched link can be changed, a new one needs a title and an address', async ({ page }) => {
  const editor = await openNote(page);
  await editor.getByText('The map').click();
  const dialog = page.getByRole('dialog', { name: 'Link' });
  await expect(dialog.getByLabel('URL')).toHaveValue('qz://Map');
  await dialog.getByLabel('Title').fill('Hall "B"');
  await dialog.getByLabel('URL').fill('https://example.org/?a=1&b=2');
  await button(page, 'UPDATE').click();
  const changed = '<p><a href="https://example.org/?a=1&amp;b=2">Hall "B"</a></p>';
  expect(await save(page)).toBe(start + changed);

  await putCursor(editor.getByText('Hall "B"'));
  await page.keyboard.press('Enter');
  await button(page, 'Link').click();
  await dialog.getByLabel('Title').fill('  ');
  await dialog.getByLabel('URL').fill('https://example.org');
  await expect(button(page, 'INSERT')).toBeDisabled();
  await dialog.getByLabel('Title').fill('Home');
  await button(page, 'INSERT').click();
  expect(await save(page)).toBe(`${start}${changed}<p><a href="https://example.org">Home</a></p>`);
});

test('pasted forms leave their text, whatever their fields are called', async ({ page }) => {
  const editor = await openNote(page);
  await putCursor(editor.getByText('Ask about'));
  await editor.getByText('Ask about').evaluate((text) => {
    const clipboardData = new DataTransfer();
    // In the DOM a field called nodeName hides the form's own property of that name, so code that
    // asks the form what it is gets the input element.
    const form = '<form><p>Bring <b>both</b> cards</p><input name="nodeName"></form>';
    clipboardData.setData('text/html', form);
    const options = { clipboardData, bubbles: true, cancelable: true };
    text.dispatchEvent(new ClipboardEvent('paste', options));
  });
  expect(await save(page)).toContain('Bring <strong>both</strong> cards');
});

test('a page that does not answer fails the question after five seconds', async ({ page }) => {
  const editor = await openNote(page);
  await editor.locator('body').evaluate(() => {
    const silent = { postMessage: () => undefined };
    (window as unknown as { ReactNativeWebView: unknown }).ReactNativeWebView = silent;
  });
  const asked = Date.now();
  await button(page, 'Save').click();
  // The wait is longer than the five seconds under test, and the lower bound below leaves 100 ms
  // for inexact timers.
  await expect(page.getByText('Failed: timeout')).toBeVisible({ timeout: 8000 });
  expect(Date.now() - asked).toBeGreaterThan(4900);
});

test('the page can do everything that the app may ask of it', async ({ page }) => {
  const editor = await openNote(page);
  await editor.getByText('Ask about').dblclick();
  const data = { src: 'https://pictures.example/a.png', url: 'https://example.org', title: 'a' };
  const scripts = Object.values(actions).map((type) => handleAction({ type, data }) ?? '');
  // Three actions have no script; one more without would fail here.
  expect(scripts.filter(Boolean).length).toBe(scripts.length - 3);
  const failed = await editor.locator('body').evaluate(
    (_, all) =>
      all.flatMap((script) => {
        try {
          // Called indirectly, eval runs the script in the global scope, out of sight of these
          // variables. Errors are gathered instead of thrown, so that one run names each failing
          // script.
          (0, eval)(script);
          return [];
        } catch (error) {
          return [`${script} ${error}`];
        }
      }),
    scripts,
  );
  expect(failed).toEqual([]);
});
