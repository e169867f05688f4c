import { spawnSync } from 'node:child_process';

export const hasProsody = spawnSync('which', ['prosody']).status === 0;

/** The demo's own one, and Prosody where it is installed, as `runDemoServer` takes them. */
export const chatServers = [
  { server: "the society's own server", options: [] },
  ...(hasProsody ? [{ server: 'Prosody', options: ['--prosody'] }] : []),
];
