/** Idle callback: runs `task` once the screen has come to rest. Answers how to call it off. */
export function whenIdle(task: () => void): () => void {
  if (typeof requestIdleCallback !== 'function') {
    const timer = setTimeout(task, 0);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(() => task(), { timeout: 1000 });
  return () => cancelIdleCallback(request);
}

/** The same, but never before what was just drawn is on the screen. */
export function whenPainted(task: () => void): () => void {
  let callOff = () => {};
  const frame = requestAnimationFrame(() => (callOff = whenIdle(task)));
  return () => {
    cancelAnimationFrame(frame);
    callOff();
  };
}
