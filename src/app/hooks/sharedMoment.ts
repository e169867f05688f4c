/** How long the browser rests, when it says so. */
type Run = (rest?: IdleDeadline) => void;

/**
 * For tasks that wait for the same moment. Asking for it is dear while a screen opens, and what they
 * change is drawn at once. Answers how to wait, which answers how to call it off.
 */
export function sharedMoment(ask: (run: Run) => void): (task: () => void) => () => void {
  const waiting = new Set<{ task: () => void }>();
  let isAsked = false;

  const wait = () => {
    if (isAsked || waiting.size === 0) return;
    isAsked = true;
    ask(run);
  };
  const run: Run = (rest) => {
    isAsked = false;
    try {
      for (const one of [...waiting]) {
        if (!waiting.delete(one)) continue;
        one.task();
        if (rest && !rest.didTimeout && rest.timeRemaining() <= 0) break;
      }
    } finally {
      // The time was too short for them, or a task failed.
      wait();
    }
  };
  return (task) => {
    const one = { task };
    waiting.add(one);
    wait();
    return () => void waiting.delete(one);
  };
}
