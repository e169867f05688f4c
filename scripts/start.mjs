// npm start: the demo society's server and the web app, on a machine with only Node.js and npm.
import path from 'node:path';

import { demoAddresses, startDemoServer } from './demoServer.mjs';
import { installPackages } from './install.mjs';
import { answers, freePort, root, run, start } from './processes.mjs';

const own = ['CONFIGURATOR_URL', 'PRAVIK_URL', 'ZUVO_STUDIO_URL'];

function openBrowser(url) {
  if (process.env.CI || !process.stdout.isTTY) return;
  const command = { darwin: 'open', win32: 'start' }[process.platform] ?? 'xdg-open';
  run(command, [url], { quiet: true }).catch(() => undefined);
}

async function startWeb(env, port) {
  const { exportWeb } = await import('./bundle.mjs');
  const { serveWeb } = await import('./webServer.mjs');
  const folder = path.join(root, 'dist', `start-${process.env.BUILD ?? 'demo'}`);
  console.log('Building the web app (half a minute the first time) ...');
  await exportWeb({ env, folder });
  await serveWeb(folder, port);
}

async function startDevelopment(env, port) {
  const { prepareBuild } = await import('./prepareBuild.mjs');
  await prepareBuild({ env });
  start('expo', ['start', '--port', String(port)], { env: { CI: '' } });
  await answers(`http://localhost:${port}/`);
}

async function main() {
  await installPackages();
  const wanted = Number(process.env.PORT ?? 3000);
  const port = await freePort(wanted);
  if (port !== wanted) console.log(`Port ${wanted} is taken.`);
  const elsewhere = own.some((name) => process.env[name]);
  const url = `http://localhost:${port}`;
  const demo = elsewhere ? '' : await startDemoServer('--daily', '--app', url);
  const env = { ...(demo && demoAddresses(demo)), ...process.env };
  await (process.argv.includes('--dev') ? startDevelopment : startWeb)(env, port);
  console.log(`Open ${url}`);
  if (demo) console.log(`Behind its scenes, with the e-mails: ${demo}/backstage`);
  openBrowser(url);
}

main().catch((error) => {
  console.error(error.message);
  process.exit(1);
});
