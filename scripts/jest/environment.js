const { mkdtempSync, rmSync } = require('fs');
const os = require('os');
const path = require('path');
const { Worker } = require('worker_threads');
const ReactNativeEnvironment = require('@react-native/jest-preset/jest/react-native-env.js');

/** In minutes: several times what the longest file takes on a busy machine. */
const LIMIT = 6;

/**
 * Watchdog: a file that hangs ends with its process, and fails by its name while the others go on. In a
 * thread of its own it also ends code that never gives way to a timer, unlike the limit of a test.
 */
const WATCH = `
const { file, limit } = require('worker_threads').workerData;
setTimeout(() => {
  require('fs').writeSync(2, '\\n' + file + ' hangs: it was ended after ' + limit + ' minutes.\\n');
  process.kill(process.pid, 'SIGKILL');
}, limit * 60_000);
`;

/**
 * Timers are the process's own: what the app still waits for when a test file ends would run beside the
 * files after it, and keep the process. Answers how to end them.
 */
function followTimers(global) {
  const timers = new Set();
  for (const name of ['setTimeout', 'setInterval']) {
    const start = global[name];
    global[name] = (...options) => {
      const timer = start(...options);
      timers.add(timer);
      return timer;
    };
  }
  return () => timers.forEach(clearTimeout);
}

/**
 * Expo and React Native lay their own clients, which need native code, over Node's: keep those. What a
 * test file leaves in the system's temporary folder, and its timers, go with it.
 */
module.exports = class extends ReactNativeEnvironment {
  constructor(config, context) {
    super(config, context);
    const file = path.relative(config.globalConfig.rootDir, context.testPath);
    this.watch = new Worker(WATCH, { eval: true, workerData: { file, limit: LIMIT } });
    this.watch.unref();
  }

  async setup() {
    await super.setup();
    this.endTimers = followTimers(this.global);
    this.systemFolder = process.env.TMPDIR;
    this.folder = process.env.TMPDIR = mkdtempSync(
      path.join(process.env.UNIT_FOLDER ?? os.tmpdir(), 'unit-'),
    );
    Object.defineProperty(this.global, 'fetch', { value: fetch, enumerable: true });
    Object.defineProperty(this.global, 'WebSocket', { value: WebSocket, enumerable: true });
  }

  async teardown() {
    this.endTimers();
    await this.watch.terminate();
    await super.teardown();
    if (this.systemFolder === undefined) delete process.env.TMPDIR;
    else process.env.TMPDIR = this.systemFolder;
    rmSync(this.folder, { recursive: true, force: true });
  }
};
