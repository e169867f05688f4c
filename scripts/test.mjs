// npm test: type check, lint, unit tests and browser tests, with one count over all of them.
// Names after `--` choose some: npm test -- types lint unit demo native browser
// What follows a single one is for its tool: npm test -- browser gates.spec.ts:9 --trace on
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import { demoAddresses, startDemoServer } from './demoServer.mjs';
import { installBrowser, installPackages } from './install.mjs';
import { lintCommands } from './lint.mjs';
import { run, temporaryFolder } from './processes.mjs';
import { openWebServer } from './webServer.mjs';

const results = temporaryFolder('test-results');

const resultFile = (name) => path.join(results, name);
const readResult = (name) =>
  existsSync(resultFile(name)) ? JSON.parse(readFileSync(resultFile(name), 'utf8')) : undefined;

/** One check that a tool makes over the whole tree: it counts as one. */
async function check(name, commands) {
  let failed = 0;
  for (const [command, ...args] of commands) {
    const { code, output } = await run(command, args, { quiet: true });
    if (code) failed = 1;
    if (code) console.log(`\n${name}: ${command}\n${output}`);
  }
  console.log(`${name}: ${failed ? 'failed' : 'passed'}`);
  return { passed: 1 - failed, failed };
}

const types = () =>
  check('Types', [
    ['tsc', '--noEmit'],
    ['tsc', '--noEmit', '-p', 'demo'],
    ['tsc', '--noEmit', '-p', 'bench'],
    ['tsc', '--noEmit', '-p', 'e2e'],
  ]);

const lint = () => check('Lint', lintCommands());

/** A tool that fails without a failed test has failed all the same. */
function counted(name, passed, failed, code) {
  const total = failed || (code ? 1 : 0);
  console.log(`${name}: ${passed} passed, ${total} failed`);
  return { passed, failed: total };
}

async function unit({ quiet, options }) {
  if (spawnSync('which', ['prosody']).status !== 0)
    console.log("Prosody is not installed: the chat is tried with the demo's own server only.");
  const workers = Math.max(1, Math.floor(os.availableParallelism() / 2));
  const report = ['--json', `--outputFile=${resultFile('unit.json')}`];
  const { code, output } = await run(
    'jest',
    [...report, '--forceExit', `--maxWorkers=${workers}`, ...options],
    { quiet, env: { UNIT_FOLDER: results } },
  );
  const result = readResult('unit.json');
  if (!result) {
    console.log(output);
    return { passed: 0, failed: 1 };
  }
  const failures = result.testResults.filter(({ status }) => status === 'failed');
  if (quiet) for (const { name, message } of failures) console.log(`\n${name}\n${message}`);
  const broken = result.numRuntimeErrorTestSuites;
  return counted('Unit tests', result.numPassedTests, result.numFailedTests + broken, code);
}

async function nodeTests(name, files, { quiet, options }) {
  const chosen = options.length ? options : [files];
  // In ms, for each test: one that hangs fails with its name.
  const settings = ['--test', '--test-force-exit', '--test-timeout=300000'];
  const { code, output } = await run('node', [...settings, ...chosen], { quiet: true });
  const number = (word) =>
    Number(output.match(new RegExp(`^(?:#|ℹ) ${word} (\\d+)`, 'm'))?.[1] ?? 0);
  if (code || !quiet) console.log(output);
  return counted(name, number('pass'), number('fail'), code);
}

const demo = (chosen) => nodeTests('Demo server tests', 'demo/**/*.test.ts', chosen);
const native = (chosen) => nodeTests('Builds', 'scripts/**/*.test.mjs', chosen);

/** The web builds that the browser tests open, each served on a port of its own. */
async function serveBuilds(demoUrl) {
  const { exportWeb } = await import('./bundle.mjs');
  const servers = demoAddresses(demoUrl);
  const builds = {
    APP_URL: { build: 'demo', env: servers },
    SINGLE_URL: { build: 'single', env: servers },
    GALLERY_URL: { build: 'demo', env: { ...servers, GALLERY: '1' } },
  };
  const urls = {};
  for (const [name, options] of Object.entries(builds)) {
    const { port, url, show } = await openWebServer(4500);
    show(await exportWeb({ ...options, name: `test-${port}` }));
    urls[name] = url;
  }
  return urls;
}

async function browser({ quiet, options }) {
  const BROWSER_PATH = await installBrowser();
  const DEMO_URL = await startDemoServer();
  const urls = await serveBuilds(DEMO_URL);
  const { code, output } = await run(
    'playwright',
    ['test', '--config', 'e2e/playwright.config.ts', ...options],
    {
      quiet,
      env: { ...urls, BROWSER_PATH, DEMO_URL, RESULT_FILE: resultFile('browser.json') },
    },
  );
  if (code && quiet) console.log(output.slice(-60_000));
  // Another reporter that was asked for takes the place of the one that counts.
  const { expected = code ? 0 : 1, unexpected = 0 } = readResult('browser.json')?.stats ?? {};
  return counted('Browser tests', expected, unexpected, code);
}

const all = { types, lint, unit, demo, native, browser };
const withOptions = ['unit', 'demo', 'native', 'browser'];

/** The names that begin the line, and what follows them. */
function readLine(words) {
  const end = words.findIndex((word) => !(word in all));
  const names = end < 0 ? words : words.slice(0, end);
  const options = end < 0 ? [] : words.slice(end);
  if (options.length && !(names.length === 1 && withOptions.includes(names[0])))
    throw new Error(
      `Which tests is "${options.join(' ')}" for? Say one of ${withOptions.join(', ')} before it.`,
    );
  return { names: names.length ? names : Object.keys(all), options };
}

async function main() {
  const { names, options } = readLine(process.argv.slice(2));
  await installPackages();
  const { prepareBuild } = await import('./prepareBuild.mjs');
  await prepareBuild({ build: 'demo' });
  const quiet = names.length > 1;
  let passed = 0;
  let failed = 0;
  const add = (count) => {
    passed += count.passed;
    failed += count.failed;
  };
  const test = async (lane) => {
    for (const name of lane) add(await all[name]({ quiet, options }));
  };
  // Browser tests mostly wait, for the builds to begin with: the others run meanwhile.
  const others = names.filter((name) => name !== 'browser');
  await Promise.all([test(names.filter((name) => name === 'browser')), test(others)]);
  console.log(`${passed} passed, ${failed} failed`);
  process.exit(failed ? 1 : 0);
}

main().catch((error) => {
  console.error(error.message);
  console.log('0 passed, 1 failed');
  process.exit(1);
});
