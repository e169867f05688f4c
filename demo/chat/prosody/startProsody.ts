/*
 * Runs a Prosody server as a child process, reachable only from this machine. Every start writes a
 * new temporary folder with the storage module, configuration and accounts, spawns a shell on it
 * and waits until the port accepts connections. Port and service address are fixed once, so the
 * archive reader stays usable after a reset. Stopping means closing the shell's standard input, on
 * which the process and its folder depend.
 */
import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { connect, createServer, type AddressInfo } from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { createAccounts } from '../../society/accounts.ts';
import { createArchiveReader } from './readProsodyArchive.ts';
import { HOST, ROOMS_HOST } from '../addresses.ts';
import { passwordOf } from '../logIn.ts';
import { LARGEST_STANZA } from '../wire.ts';
import type { ReadArchive } from '../chatState.ts';

/** Ids of archived messages are their times in microseconds, as the app needs them. */
const STORAGE = `
local storagemanager = require "core.storagemanager";
local now = require "util.time".now;
local last = 0;
local driver = {};
function driver:open(store, typ)
	local inner, err = storagemanager.load_driver(module.host, "internal"):open(store, typ);
	if typ ~= "archive" or not inner then return inner, err; end
	local archive = {};
	function archive:append(user, _, value, when, with)
		last = math.max(math.floor(now() * 1000000), last + 1);
		return inner:append(user, ("%d"):format(last), value, when, with);
	end
	return setmetatable(archive, { __index = function (_, name)
		local f = inner[name];
		if type(f) ~= "function" then return f; end
		return function (_, ...) return f(inner, ...); end
	end });
end
module:provides("storage", driver);
`;

/** Modules of our own for customers' servers stand beside this file. */
const MODULES = import.meta.dirname;

type Setup = { folder: string; port: number; isLax: boolean };

const configuration = ({ folder, port, isLax }: Setup) => `
run_as_root = true
data_path = "${folder}/data"
plugin_paths = { "${folder}/plugins", "${MODULES}" }
log = { warn = "*console" }
modules_enabled = {
  "roster", "saslauth", "disco", "presence", "message", "iq", "ping",
  "websocket", "blocklist", "offline", "mam", "private",
}
modules_disabled = { "s2s", "tls", "posix" }
c2s_ports = {}
https_ports = {}
http_ports = { ${port} }
http_interfaces = { "127.0.0.1" }
http_default_host = "${HOST}"
http_paths = { websocket = "/ws" }
consider_websocket_secure = true
c2s_stanza_size_limit = ${LARGEST_STANZA}
authentication = "internal_plain"
disable_sasl_mechanisms = { "PLAIN" }
default_archive_policy = true
storage = { archive = "microseconds", muc_log = "microseconds" }

VirtualHost "${HOST}"

Component "${ROOMS_HOST}" "muc"
  modules_enabled = { "muc_mam"${isLax ? '' : ', "own_numbers"'} }
  muc_log_by_default = true
  muc_room_default_persistent = true
  muc_room_locking = false
`;

/** It ends with the process that started it, however that ends, and leaves nothing behind. */
const RUN = 'prosody --config "$0/prosody.cfg.lua" -F & cat; kill -9 $!; wait; rm -r "$0"';

/**
 * The accounts are written in the form in which Prosody's internal storage keeps them, a Lua file
 * for each user, so nobody has to register. This must be done before the server starts.
 */
function writeAccounts(folder: string) {
  const accounts = path.join(folder, 'data', HOST, 'accounts');
  mkdirSync(accounts, { recursive: true });
  for (const { id } of createAccounts())
    writeFileSync(
      path.join(accounts, `${id}.dat`),
      `return { ["password"] = "${passwordOf(id)}"; };\n`,
    );
}

const START_LIMIT = 30_000;

/**
 * Port 0 lets the system choose one. The listener is closed again before the number is returned,
 * as Prosody has to take the port itself.
 */
async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  await new Promise((resolve) => server.close(resolve));
  return port;
}

/**
 * Tries to connect again and again, with 30 milliseconds between attempts, and throws after
 * START_LIMIT, which is 30 seconds.
 */
async function answers(port: number): Promise<void> {
  const end = Date.now() + START_LIMIT;
  while (Date.now() < end) {
    const socket = connect(port, '127.0.0.1');
    // Waiting for connect also rejects when the socket emits an error, so a refused attempt can
    // end either way; the catch makes both false.
    const isOpen = await Promise.race([
      once(socket, 'connect').then(() => true),
      once(socket, 'error').then(() => false),
    ]).catch(() => false);
    // The connection was only a test, and a failed socket is of no more use.
    socket.destroy();
    if (isOpen) return;
    await wait(30);
  }
  throw new Error('Prosody did not start.');
}

export type Prosody = {
  /** Address of its WebSocket. */
  service: string;
  readArchive: ReadArchive;
  /** Starts anew with the same accounts and nothing else. */
  reset(): Promise<void>;
  close(): Promise<void>;
};

/**
 * A chat server as customers run one, with the society's members. When it `isLax` members may enter
 * rooms under any number.
 */
export async function startProsody({ isLax = false } = {}): Promise<Prosody> {
  const port = await freePort();
  let server: ChildProcess;

  async function start() {
    // A new folder for each start is what makes reset forget all messages and rosters.
    const folder = mkdtempSync(path.join(os.tmpdir(), 'prosody-'));
    mkdirSync(path.join(folder, 'plugins'));
    // The setting "microseconds" makes Prosody look for mod_storage_microseconds, so the two names
    // must change together. The module counts up from the last id when the clock has not moved on:
    // two messages at 5000000 get 5000000 and 5000001.
    writeFileSync(path.join(folder, 'plugins/mod_storage_microseconds.lua'), STORAGE);
    writeFileSync(path.join(folder, 'prosody.cfg.lua'), configuration({ folder, port, isLax }));
    writeAccounts(folder);
    // The folder becomes $0 in the script. Its cat waits on the piped input, which closes with
    // stop or with the death of this process; then Prosody is killed and the folder removed.
    server = spawn('sh', ['-c', RUN, folder], { stdio: ['pipe', 'ignore', 'inherit'] });
    await answers(port);
  }
  async function stop() {
    // Listens before the input closes, so that the exit cannot be missed.
    const ended = once(server, 'exit');
    server.stdin!.end();
    await ended;
  }

  await start();
  const service = `ws://127.0.0.1:${port}/ws`;
  return {
    service,
    readArchive: createArchiveReader(service),
    async reset() {
      // Waits for the exit, as the new server needs the same port.
      await stop();
      await start();
    },
    close: stop,
  };
}
