/** Idle callback: runs `task` once the screen has come to rest. Answers how to call it off. */
export function whenIdle(task: () => void): () => void {
  if (typeof requestIdleCallback !== 'function') {
    const timer = setTimeout(task, 0);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(() => task(), { timeout: 1000 });
  return () => cancelIdleCallback(request);
}
