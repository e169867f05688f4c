import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';

import { buildConfig } from '../build/buildConfig';

// Import this file first: the app reads its servers' addresses when their modules load.

const FIND_PORT =
  'const s = require("net").createServer().listen(0, () => { console.log(s.address().port); s.close(); })';

const node = 'node_modules/.bin/node';
const port = spawnSync(node, ['-e', FIND_PORT], { encoding: 'utf8' }).stdout.trim();
const url = `http://localhost:${port}`;

const { app, server } = buildConfig.properties;
app.pravikUrl = `${url}/`;
server.url = url;
buildConfig.addresses = {
  ...buildConfig.addresses,
  studio: url,
  socket: `ws://localhost:${port}/`,
  chat: `ws://localhost:${port}/ws`,
};

/** A request that the server got. */
export type SeenRequest = {
  method: string;
  /** With its query. */
  path: string;
  headers: Record<string, string | undefined>;
  body?: unknown;
  status: number;
  refusal?: string;
};

type Rule = {
  /** Part of the address. */
  path: string;
  method?: string;
  how?: string;
  status?: number;
  body?: unknown;
  delay?: number;
  late?: number;
  times?: number;
};

async function tell(command: string, body: unknown = {}) {
  const init = { method: 'POST', body: JSON.stringify(body) };
  const answer = await fetch(`${url}/demo/${command}`, init);
  if (!answer.ok) throw new Error(await answer.text());
}

const ask = async (what: string) => (await fetch(`${url}/demo/${what}`)).json();

/** The society's servers, in a process of their own. */
export const demo = {
  url,
  requests: (): Promise<SeenRequest[]> => ask('requests'),
  state: (): Promise<Record<string, unknown>> => ask('state'),
  /** Content ids of the workshop's sessions by the kind of their virtual room. */
  rooms: (): Promise<Record<string, string>> => ask('rooms'),
  has: (parts: Record<string, unknown>) => tell('has', parts),
  misbehave: (rule: Rule) => tell('misbehave', rule),
  release: (event: string) => tell('release', { event }),
  /** Sends an event over the live channel. */
  emit: (name: string, payload?: unknown) => tell('emit', { name, payload }),
  /** Changes a session's live room, as its moderator does. */
  changeSession: (id: string, changes: Record<string, unknown>) =>
    tell('session', { id, ...changes }),
  /** Every token given so far is refused from now on. */
  expireTokens: () => tell('expire'),
  reset: () => tell('reset'),
  chat: {
    /** Every stanza that the app has sent, oldest first. */
    received: (): Promise<{ userId: number; stanza: string }[]> => ask('chat'),
    /** Breaks all connections; until it is up again there are no new ones. */
    setDown: (isDown: boolean) => tell('chat', { isDown }),
    /** The user's connections stay open, but nothing passes any more, or only what the user sends. */
    goSilent: (userId: number, { hears = false } = {}) => tell('chat', { silent: userId, hears }),
    /** Sends this to a user as it is. */
    send: (userId: number, stanza: string) => tell('chat', { userId, stanza }),
  },
};

function start(options: string[]): Promise<() => Promise<void>> {
  const child = spawn(node, ['demo/server.ts', '--port', port, ...options]);
  // Its output ends with the last of its own processes.
  const ended = once(child, 'close');
  const stop = async () => {
    child.kill();
    await ended;
  };
  let said = '';
  return new Promise((resolve, reject) => {
    child.stdout.on('data', () => resolve(stop));
    child.stderr.on('data', (text) => (said += text));
    child.once('exit', () => reject(new Error(`The demo server did not start. ${said}`)));
  });
}

/** Call it once at the top of a test file: the server runs for its tests, and each finds it fresh. */
export function runDemoServer(...options: string[]): void {
  let stop: (() => Promise<void>) | undefined;
  beforeAll(async () => {
    stop = await start(options);
  }, 20000);
  beforeEach(() => demo.reset());
  afterAll(() => stop?.());
}
