/** A file with code could not be fetched. */
export class LostCodeFile extends Error {
  override name = 'LostCodeFile';
  /** Its release of the app is gone, so that only a reload of the page helps. Else a later attempt may. */
  constructor(
    readonly isOutdated: boolean,
    options: ErrorOptions,
  ) {
    super('Code could not be loaded.', options);
  }
}

type Load = (paths: string | readonly string[]) => Promise<void>;

/**
 * Backoff between retries: a request that is lost in a crowded hall mostly gets through soon after.
 */
const PAUSES = [300, 1000, 3000];
const LONG_PAUSE = 5000;

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Some networks neither answer nor refuse. */
const LONGEST_SILENCE = 10_000;

class Silence extends Error {}

const silence = () =>
  wait(LONGEST_SILENCE).then(() => {
    throw new Silence();
  });

/** What to ask for: browsers send no second request for a name while the first one is open. */
const names = new Map<string, string>();
let renamed = 0;

async function ask(load: Load, file: string): Promise<void> {
  const name = names.get(file) ?? file;
  // Of a list the loader makes sure that code has come, and not a web page that says it is missing.
  await load([name]);
  names.set(file, name);
}

async function loadFile(load: Load, file: string): Promise<void> {
  const pauses = [...PAUSES];
  // A large file takes its time in a crowded hall: it still counts when it comes.
  const open: Promise<void>[] = [];
  for (;;) {
    const request = ask(load, file);
    try {
      return await Promise.race([request, ...open, silence()]);
    } catch (error) {
      if (error instanceof Silence) {
        names.set(file, `${file}?${++renamed}`);
        open.push(request.catch(() => new Promise(() => undefined)));
        if (open.length > 1) throw error;
      } else {
        if (!pauses.length) throw error;
        await wait(pauses.shift()!);
      }
    }
  }
}

const LONGEST_LOOK = 3000;

/** Whether the server's page begins with other scripts than this one did. */
async function hasNewRelease(): Promise<boolean> {
  try {
    const signal = AbortSignal.timeout(LONGEST_LOOK);
    const page = await (await fetch('/', { cache: 'no-store', signal })).text();
    const scripts = Array.from(document.querySelectorAll('script[defer]'), (script) =>
      script.getAttribute('src'),
    );
    // A hotel network's page has none of them.
    return page.includes('/_expo/') && scripts.some((src) => src && !page.includes(src));
  } catch {
    return false;
  }
}

/** Phones bring all code along; browsers keep it after the first visit. */
export const isCodeOnDevice = () =>
  typeof document === 'undefined' || !!navigator.serviceWorker?.controller;

/** Endless retry, for code that nothing on the screen waits for. */
export async function loadAtLast<Code>(load: () => Promise<Code>): Promise<Code> {
  for (;;) {
    try {
      return await load();
    } catch (error) {
      if (!(error instanceof LostCodeFile)) throw error;
      await wait(LONG_PAUSE);
    }
  }
}

/**
 * Retry: from now on every `import()` asks several times for the files that it needs. `onLost` is
 * called when it gives up and nobody handles that: what the user asked for ends there. The bundler
 * calls its loader by this global name.
 */
export function retryCodeFiles(onLost: (file: LostCodeFile) => void): void {
  const loaders = globalThis as unknown as Record<string, Load | undefined>;
  const name = `${(globalThis as { __METRO_GLOBAL_PREFIX__?: string }).__METRO_GLOBAL_PREFIX__ ?? ''}__loadBundleAsync`;
  const load = loaders[name];
  // A developer's bundler makes each file when it is asked for, which takes its time.
  if (!load || __DEV__) return;
  const patient: Load = async (paths) => {
    try {
      await Promise.all([paths].flat().map((file) => loadFile(load, file)));
    } catch (cause) {
      throw new LostCodeFile(await hasNewRelease(), { cause });
    }
  };
  // The loader also says which files are there.
  loaders[name] = Object.assign(patient, load);
  globalThis.addEventListener?.('unhandledrejection', ({ reason }) => {
    if (reason instanceof LostCodeFile) onLost(reason);
  });
}
