/** Runs `task` once the screen has come to rest. Answers how to call it off. */
export function whenIdle(task: () => void): () => void {
  if (typeof requestIdleCallback === 'function') {
    const scheduled = requestIdleCallback(task, { timeout: 1000 });
    return () => cancelIdleCallback(scheduled);
  }
  const scheduled = setTimeout(task, 0);
  return () => clearTimeout(scheduled);
}
