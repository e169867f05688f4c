/** Long enough to draw a screen, too short to be noticed. */
const PAUSE = 50;

/**
 * The first item is handled at once. What follows closely comes together, in its order: a burst of
 * messages would otherwise have every screen drawn for each of them.
 */
export function inBatches<Item>(handle: (item: Item) => void): (item: Item) => void {
  let waiting: Item[] | undefined;
  function flush() {
    const batch = waiting ?? [];
    waiting = batch.length > 0 ? [] : undefined;
    if (waiting) setTimeout(flush, PAUSE);
    batch.forEach(handle);
  }
  return (item) => {
    if (waiting) return void waiting.push(item);
    waiting = [];
    setTimeout(flush, PAUSE);
    handle(item);
  };
}
