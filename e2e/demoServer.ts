import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import type { AddressInfo } from 'node:net';
import path from 'node:path';

import type { Seen } from '../demo/demo';
import type { DemoState } from '../demo/state';

async function freePort(): Promise<number> {
  const server = createServer().listen(0);
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  return port;
}

/** The demo society's servers for one test, in a process of their own. */
export async function startDemo() {
  const root = path.join(__dirname, '..');
  const port = await freePort();
  const node = path.join(root, 'node_modules/.bin/node');
  const app = process.env.APP_URL ? ['--app', process.env.APP_URL.replace(/\/$/, '')] : [];
  const child = spawn(node, ['demo/server.ts', '--port', String(port), ...app], { cwd: root });
  await once(child.stdout, 'data');
  const url = `http://localhost:${port}`;
  const tell = async (what: string, body: object): Promise<void> => {
    await fetch(`${url}/demo/${what}`, { method: 'POST', body: JSON.stringify(body) });
  };
  let today = 0;
  const read = async <T>(what: string) => (await fetch(`${url}/demo/${what}`)).json() as Promise<T>;
  return {
    url,
    state: () => read<DemoState>('state'),
    /** What the app has asked for, oldest first. */
    requests: () => read<Pick<Seen, 'method' | 'path' | 'status'>[]>('requests'),
    /** What the app should not have asked for: the real servers have no answer to it. */
    refusals: async () =>
      (await read<Seen[]>('requests'))
        .filter(({ refusal, status }) => refusal && status !== 401)
        .map(({ method, path, refusal }) => `${method} ${path}: ${refusal}`),
    /** Lays parts of a state over the present one. */
    has: (parts: Partial<DemoState>) => tell('has', parts),
    /** Forgets all that has changed since the start. */
    async reset() {
      today = Date.now();
      await tell('reset', {});
      await tell('has', { today });
    },
    /** A time (UTC) of the day on which today's events take place, also when midnight has passed since. */
    at: (time: string) => `${new Date(today).toISOString().slice(0, 10)}T${time}Z`,
    /** Makes a newer release of an event. */
    release: (event: string) => tell('release', { event }),
    /** Answers some requests as a bad server or network would. */
    misbehave: (rule: {
      path: string;
      method?: string;
      how?: string;
      delay?: number;
      times?: number;
    }) => tell('misbehave', rule),
    /** Content ids of the workshop's first sessions by kind of virtual room. */
    rooms: () => read<Record<string, string>>('rooms'),
    /** Publishes a message of an event or the society, which members also hear of by push. */
    publishNews: (news: { owner: string; subject: string; body: string; user?: number }) =>
      tell('news', news),
    /** Puts an entry into a member's notification centre. */
    notify: (entry: { user: number; type: string; title: string; params?: object }) =>
      tell('notify', entry),
    /** Changes a live room, and tells everybody who looks at it. */
    changeSession: (id: string, changes: object) => tell('session', { id, ...changes }),
    /** How often devices have said this over the live channel. */
    countHeard: async (name: string) =>
      (await read<{ name: string }[]>('live')).filter((one) => one.name === name).length,
    /** Says something over the live channel. */
    emit: (name: string, payload: object) => tell('emit', { name, payload }),
    /** While the chat's server is down it breaks every connection. */
    setChatDown: (isDown: boolean) => tell('chat', { isDown }),
    /** Sends a stanza to a member, as their chat server does. */
    sendStanza: (userId: number, stanza: string) => tell('chat', { userId, stanza }),
    /** Breaks the connections over which cameras find each other. */
    cutVideo: () => tell('video', {}),
    close: () => void child.kill(),
  };
}
