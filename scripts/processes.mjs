// Starting, ending and finding things outside our own process. Runs before anything is installed.
import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '..');
const bin = path.join(root, 'node_modules', '.bin');

/** Expo needs a newer Node.js than many machines have: the one in node_modules comes first. */
export const environment = (more = {}) => ({
  ...process.env,
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  EXPO_NO_DOTENV: '1',
  ...more,
  PATH: bin + path.delimiter + process.env.PATH,
});

const started = new Set();
const windows = process.platform === 'win32';

/** Starts a command in a process group of its own, so that its children end with it. */
export function start(command, args, { env, stdio = 'inherit', cwd = root } = {}) {
  const child = spawn(command, args, {
    cwd,
    stdio,
    env: environment(env),
    detached: !windows,
    shell: windows,
  });
  started.add(child);
  child.on('exit', () => started.delete(child));
  return child;
}

/** Runs a command to its end; answers its exit code and, with `quiet`, what it printed. */
export function run(command, args, { env, quiet = false, cwd } = {}) {
  return new Promise((resolve, reject) => {
    const child = start(command, args, { env, cwd, stdio: quiet ? 'pipe' : 'inherit' });
    let output = '';
    child.stdout?.on('data', (text) => (output += text));
    child.stderr?.on('data', (text) => (output += text));
    child.on('error', reject);
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

export function stop(child) {
  if (child.exitCode !== null || child.signalCode !== null) return;
  if (windows) spawnSync('taskkill', ['/pid', String(child.pid), '/T', '/F']);
  else {
    try {
      process.kill(-child.pid, 'SIGTERM');
    } catch {
      // It ended by itself in the meantime.
    }
  }
}

export const stopAll = () => [...started].forEach(stop);

const folders = [];

/** In the system's temporary folder. It goes with our process, and with what that leaves in it. */
export function temporaryFolder(name) {
  const folder = mkdtempSync(path.join(os.tmpdir(), `${name}-`));
  folders.push(folder);
  return folder;
}

process.on('exit', () => {
  stopAll();
  for (const folder of folders) rmSync(folder, { recursive: true, force: true });
});
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(130));

// npm hands a signal to the shell that it started us with, and the shell ends without us.
const parent = process.ppid;
if (process.env.npm_lifecycle_event && !windows)
  setInterval(() => process.ppid !== parent && process.exit(130), 200).unref();

/** Listens on the wanted port, or on the next free one; answers which. */
export async function listen(server, wanted) {
  for (let port = wanted; port < wanted + 100; port += 1) {
    server.listen(port);
    const error = await once(server, 'listening').then(
      () => undefined,
      (reason) => reason,
    );
    if (!error) return port;
    if (error.code !== 'EADDRINUSE') throw error;
  }
  throw new Error(`No free port between ${wanted} and ${wanted + 99}.`);
}

/** The wanted port, or the next free one. */
export async function freePort(wanted) {
  const server = createServer();
  const port = await listen(server, wanted);
  await new Promise((resolve) => server.close(resolve));
  return port;
}

export async function answers(url, seconds = 120) {
  const end = Date.now() + seconds * 1000;
  while (Date.now() < end) {
    const response = await fetch(url).catch(() => undefined);
    if (response) return;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  throw new Error(`${url} did not answer within ${seconds} seconds.`);
}
