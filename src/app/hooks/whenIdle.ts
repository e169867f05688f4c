let openings = 0;
/** Tasks that wait until these have ended, as functions that ask for the next pause. */
const waiting = new Set<() => void>();

/** What takes longer waits for a network, and leaves time for the rest. */
const LONGEST_OPENING = 2000;

/**
 * Nothing is at rest while something opens that a member has tapped: the tasks of `whenIdle` come
 * after that. Answers how to say that it is open.
 */
export function holdIdleTasks(): () => void {
  let isOpening = true;
  const end = () => {
    clearTimeout(timer);
    if (!isOpening) return;
    isOpening = false;
    openings -= 1;
    if (openings) return;
    const tasks = [...waiting];
    waiting.clear();
    for (const task of tasks) task();
  };
  openings += 1;
  const timer = setTimeout(end, LONGEST_OPENING);
  return end;
}

/** Idle callback: runs `task` in the next pause, also while something opens that may need it. */
export function whenPaused(task: () => void): () => void {
  if (typeof requestIdleCallback !== 'function') {
    const timer = setTimeout(task, 0);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(() => task(), { timeout: 1000 });
  return () => cancelIdleCallback(request);
}

/** Runs `task` once the screen has come to rest. Answers how to call it off. */
export function whenIdle(task: () => void): () => void {
  let callOff: () => void;
  const wait = () => {
    callOff = whenPaused(() => {
      if (!openings) return task();
      waiting.add(wait);
      callOff = () => void waiting.delete(wait);
    });
  };
  wait();
  return () => callOff();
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
