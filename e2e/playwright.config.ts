import { defineConfig, devices } from '@playwright/test';

/** `npm test` counts from it. */
const results = process.env.RESULT_FILE;

export default defineConfig({
  testDir: '.',
  outputDir: `../test-results/${new URL(process.env.APP_URL ?? 'http://localhost').port}`,
  fullyParallel: true,
  // Tests mostly wait: for movements, for answers, for what is not to come.
  workers: '75%',
  // Busy machines need several times as long as quiet ones; `npm run bench` measures speed.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  reporter: [['line'], ...(results ? [['json', { outputFile: results }] as const] : [])],
  use: {
    ...devices['Pixel 7'],
    viewport: { width: 390, height: 844 },
    // Drawing a phone's many points takes a seventh of a test's time. Who looks at them sets its own.
    deviceScaleFactor: 1,
    locale: 'en-GB',
    timezoneId: 'Europe/Amsterdam',
    launchOptions: { executablePath: process.env.BROWSER_PATH || undefined },
    // Whatever cannot be tapped by then waits for something that never comes.
    actionTimeout: 30_000,
    // Keeping a trace of each test takes as much of the machine as the app does: `--trace on`.
    screenshot: 'only-on-failure',
  },
});
