// npm test: type check, lint, unit tests and browser tests, with one count over all of them.
// Names after `--` choose some: npm test -- types lint unit demo native browser
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import { demoAddresses, startDemoServer } from './demoServer.mjs';
import { installBrowser, installPackages } from './install.mjs';
import { lintCommands } from './lint.mjs';
import { freePort, root, run } from './processes.mjs';

const results = path.join(root, 'test-results');
const readResult = (name) => {
  const file = path.join(results, name);
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined;
};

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

const lint = () => check('Lint', lintCommands);

async function unit() {
  if (spawnSync('which', ['prosody']).status !== 0)
    console.log("Prosody is not installed: the chat is tried with the demo's own server only.");
  const file = path.join(results, 'unit.json');
  const workers = Math.max(1, Math.floor(os.availableParallelism() / 2));
  const { code, output } = await run(
    'jest',
    ['--json', `--outputFile=${file}`, '--forceExit', `--maxWorkers=${workers}`],
    { quiet: true },
  );
  const result = readResult('unit.json');
  if (code) console.log(output.slice(0, 60_000));
  if (!result) return { passed: 0, failed: 1 };
  const broken = result.numRuntimeErrorTestSuites;
  return counted('Unit tests', result.numPassedTests, result.numFailedTests + broken, code);
}

/** A tool that fails without a failed test has failed all the same. */
function counted(name, passed, failed, code) {
  const total = failed || (code ? 1 : 0);
  console.log(`${name}: ${passed} passed, ${total} failed`);
  return { passed, failed: total };
}

async function nodeTests(name, files) {
  const { code, output } = await run('node', ['--test', '--test-force-exit', files], {
    quiet: true,
  });
  const number = (word) =>
    Number(output.match(new RegExp(`^(?:#|ℹ) ${word} (\\d+)`, 'm'))?.[1] ?? 0);
  if (code) console.log(output);
  return counted(name, number('pass'), number('fail'), code);
}

const demo = () => nodeTests('Demo server tests', 'demo/**/*.test.ts');
const native = () => nodeTests('Phone projects', 'scripts/native/*.test.mjs');

/** The web builds that the browser tests open, each served on a port of its own. */
async function serveBuilds(demoUrl) {
  const { exportWeb } = await import('./bundle.mjs');
  const { serveWeb } = await import('./webServer.mjs');
  const servers = demoAddresses(demoUrl);
  const builds = {
    APP_URL: { build: 'demo', env: servers },
    SINGLE_URL: { build: 'single', env: servers },
    GALLERY_URL: { build: 'demo', env: { ...servers, GALLERY: '1' } },
  };
  const urls = {};
  for (const [name, options] of Object.entries(builds)) {
    const folder = path.join(root, 'dist', `test-${name.slice(0, -4).toLowerCase()}`);
    await exportWeb({ ...options, folder });
    const port = await freePort(4500);
    await serveWeb(folder, port);
    urls[name] = `http://localhost:${port}`;
  }
  return urls;
}

async function browser() {
  const BROWSER_PATH = await installBrowser();
  const DEMO_URL = await startDemoServer();
  const urls = await serveBuilds(DEMO_URL);
  const { code, output } = await run(
    'playwright',
    ['test', '--config', 'e2e/playwright.config.ts'],
    {
      quiet: true,
      env: { ...urls, BROWSER_PATH, DEMO_URL },
    },
  );
  const stats = readResult('browser.json')?.stats;
  if (code) console.log(output.slice(-60_000));
  return counted(
    'Browser tests',
    (stats?.expected ?? 0) + (stats?.flaky ?? 0),
    stats?.unexpected ?? 0,
    code,
  );
}

const all = { types, lint, unit, demo, native, browser };

async function main() {
  await installPackages();
  const { prepareBuild } = await import('./prepareBuild.mjs');
  await prepareBuild({ build: 'demo' });
  rmSync(results, { recursive: true, force: true });
  mkdirSync(results);
  const asked = process.argv.slice(2).filter((name) => name in all);
  const chosen = asked.length ? asked : Object.keys(all);
  let passed = 0;
  let failed = 0;
  const add = (count) => {
    passed += count.passed;
    failed += count.failed;
  };
  const quick = chosen.filter((name) => ['types', 'lint', 'demo', 'native'].includes(name));
  (await Promise.all(quick.map((name) => all[name]()))).forEach(add);
  for (const name of chosen.filter((other) => !quick.includes(other))) add(await all[name]());
  console.log(`${passed} passed, ${failed} failed`);
  process.exit(failed ? 1 : 0);
}

main().catch((error) => {
  console.error(error);
  console.log('0 passed, 1 failed');
  process.exit(1);
});
