/** A file with code could not be fetched; the next attempt may succeed. */
export class LostCodeFile extends Error {
  override name = 'LostCodeFile';
}

type Load = (paths: string | readonly string[]) => Promise<void>;

/** A request that is lost in a crowded hall mostly gets through soon after. */
const PAUSES = [300, 1000, 3000];
const LONG_PAUSE = 5000;

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

async function tryAgain(load: Load, paths: Parameters<Load>[0]): Promise<void> {
  for (const pause of PAUSES) {
    try {
      return await load(paths);
    } catch {
      await wait(pause);
    }
  }
  return load(paths);
}

/** For code that nothing on the screen waits for: asks until it is there. */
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
 * From now on every `import()` asks several times for the files that it needs. `onLost` is called when
 * it gives up and nobody handles that: what the user asked for ends there.
 * The bundler calls its loader by this global name.
 */
export function retryCodeFiles(onLost: () => void): void {
  const loaders = globalThis as unknown as Record<string, Load | undefined>;
  const name = `${(globalThis as { __METRO_GLOBAL_PREFIX__?: string }).__METRO_GLOBAL_PREFIX__ ?? ''}__loadBundleAsync`;
  const load = loaders[name];
  if (!load) return;
  const patient: Load = async (paths) => {
    try {
      await tryAgain(load, paths);
    } catch (cause) {
      throw new LostCodeFile('Code could not be loaded.', { cause });
    }
  };
  // The loader also says which files are there.
  loaders[name] = Object.assign(patient, load);
  globalThis.addEventListener?.('unhandledrejection', ({ reason }) => {
    if (reason instanceof LostCodeFile) onLost();
  });
}
