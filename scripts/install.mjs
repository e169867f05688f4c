// Installs what a fresh clone lacks: the packages, and for tests a browser.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';

import { root, run } from './processes.mjs';

/**
 * Lies inside node_modules, so deleting that folder also makes the next call install again.
 */
const marker = path.join(root, 'node_modules', '.installed');
const lockHash = () =>
  createHash('sha256')
    .update(readFileSync(path.join(root, 'package-lock.json')))
    .digest('hex');

export async function installPackages() {
  if (existsSync(marker) && readFileSync(marker, 'utf8') === lockHash()) return;
  console.log('Installing packages ...');
  const { code } = await run('npm', [
    existsSync(path.join(root, 'node_modules')) ? 'install' : 'ci',
  ]);
  if (code) throw new Error('npm could not install the packages.');
  // Hashed anew, since `npm install` may have rewritten the lock file. A failed run leaves no new
  // marker and is tried again.
  writeFileSync(marker, lockHash());
}

const names = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome'];
const places = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Google\\Chrome\\Application\\chrome.exe',
];

function findBrowser() {
  const folders = (process.env.PATH ?? '').split(path.delimiter);
  const onPath = names.flatMap((name) => folders.map((folder) => path.join(folder, name)));
  // Loaded here and not at the top: in a fresh clone the package exists only once
  // `installPackages` has run.
  const { chromium } = createRequire(import.meta.url)('@playwright/test');
  // The first file that exists wins, so the order is the preference. A BROWSER_PATH that is unset
  // or leads nowhere is passed over.
  return [process.env.BROWSER_PATH, ...onPath, ...places, chromium.executablePath()].find(
    (file) => file && existsSync(file),
  );
}

/** The browser for tests: an installed one, else Playwright's own, else Debian's package. */
export async function installBrowser() {
  const found = findBrowser();
  if (found) return found;
  console.log('Installing a browser for the tests ...');
  await run('playwright', ['install', 'chromium']);
  // Windows has no `getuid`; the `?.` makes the test fail there instead of throwing.
  if (!findBrowser() && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    await run('apt-get', ['update']);
    await run('apt-get', ['install', '-y', 'chromium']);
  }
  // The exit codes above are not looked at: what counts is whether a browser can be found now.
  const installed = findBrowser();
  if (!installed)
    throw new Error('No browser found. Install Chromium or Chrome, or set BROWSER_PATH.');
  return installed;
}
