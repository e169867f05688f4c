/**
 * Calls `load` once for each distinct address, at most six at a time. Failures count as loaded
 * too; an abort only keeps further ones from starting.
 */
export type OnLoaded = (loaded: number, total: number) => void;

const AT_ONCE = 6;

export async function eachLoaded(
  urls: string[],
  load: (url: string) => Promise<unknown>,
  onLoaded?: OnLoaded,
  signal?: AbortSignal,
): Promise<void> {
  // Reversed because `pop` takes from the end, which keeps the given order.
  const waiting = [...new Set(urls)].reverse();
  const total = waiting.length;
  let loaded = 0;
  const work = async () => {
    for (let url = waiting.pop(); url && !signal?.aborted; url = waiting.pop()) {
      await load(url).catch(() => undefined);
      loaded += 1;
      onLoaded?.(loaded, total);
    }
  };
  await Promise.all(Array.from({ length: AT_ONCE }, work));
}
