/** Not every browser can; each lets go when the page is hidden. */
export const keepAwake: () => () => void = () => {
  let lock: WakeLockSentinel | undefined;
  let isOver = false;
  const ask = async () => {
    if (document.hidden || (lock && !lock.released)) return;
    lock = await navigator.wakeLock?.request('screen');
    if (isOver) await lock?.release();
  };
  const askQuietly = () => void ask().catch(() => undefined);
  document.addEventListener('visibilitychange', askQuietly);
  askQuietly();
  return () => {
    isOver = true;
    document.removeEventListener('visibilitychange', askQuietly);
    void lock?.release();
  };
};
