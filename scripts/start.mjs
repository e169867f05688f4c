// npm start: the demo society's server and the web app, on a machine with only Node.js and npm.
import { watchFile } from 'node:fs';
import path from 'node:path';

import { readCustomer } from './customers/readCustomer.mjs';
import { demoAddresses, startDemoServer } from './demoServer.mjs';
import { installPackages } from './install.mjs';
import { answers, freePort, root, run, start } from './processes.mjs';
import { openWebServer } from './webServer.mjs';

const addresses = ['CONFIGURATOR_URL', 'PRAVIK_URL', 'ZUVO_STUDIO_URL'];

function openBrowser(url) {
  if (process.env.CI || !process.stdout.isTTY) return;
  const command = { darwin: 'open', win32: 'start' }[process.platform] ?? 'xdg-open';
  run(command, [url], { quiet: true }).catch(() => undefined);
}

async function startWeb(env, { port, show }) {
  const { exportWeb } = await import('./bundle.mjs');
  console.log('Building the web app (half a minute the first time) ...');
  show(await exportWeb({ env, name: `start-${port}` }));
}

async function startDevelopment(env, { port, url }) {
  const { environmentOf, prepareBuild } = await import('./prepareBuild.mjs');
  const folder = `.build/start-${port}`;
  await prepareBuild({ env, folder });
  const own = { ...environmentOf(folder), CI: '' };
  start('expo', ['start', '--port', String(port)], { env: own });
  await answers(url);
}

/** The development server takes its port itself. */
async function developmentAddress(wanted) {
  const port = await freePort(wanted);
  return { port, url: `http://localhost:${port}` };
}

/** The servers have read them, too: a new bundle alone would show half of a change. */
function watchSettings(folder) {
  const file = path.join(folder, 'config.json');
  watchFile(file, { interval: 1000 }, () =>
    console.log(`${path.relative(root, file)} has changed: start again to see it.`),
  );
}

async function main() {
  await installPackages();
  const build = process.env.BUILD || 'demo';
  // Wrong settings show before anything starts.
  const { folders } = readCustomer(build);
  const isDevelopment = process.argv.includes('--dev');
  // Where phones' debug builds look for their code.
  const usual = isDevelopment ? 8081 : 3000;
  const wanted = Number(process.env.PORT ?? usual);
  const web = await (isDevelopment ? developmentAddress : openWebServer)(wanted);
  if (web.port !== wanted) console.log(`Port ${wanted} is taken.`);
  const elsewhere = addresses.some((name) => process.env[name]);
  const demo = elsewhere
    ? ''
    : await startDemoServer('--daily', '--app', web.url, '--build', build);
  const env = { ...(demo && demoAddresses(demo)), ...process.env };
  await (isDevelopment ? startDevelopment : startWeb)(env, web);
  console.log(`Open ${web.url}`);
  if (demo) console.log(`Behind its scenes, with the e-mails: ${demo}/backstage`);
  folders.forEach(watchSettings);
  openBrowser(web.url);
}

main().catch((error) => {
  console.error(error.message);
  process.exit(1);
});
