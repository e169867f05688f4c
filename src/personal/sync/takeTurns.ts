type Line<Wish> = { last: Promise<void>; waiting?: Wish };

/**
 * Mutex that coalesces: one run at a time for each key. Whoever asks during a run shares the next
 * one, with their wishes joined: a burst of changes takes two requests, not one each.
 */
export function takeTurns<Wish>(
  run: (wish: Wish) => Promise<void>,
  join: (one: Wish, other: Wish) => Wish,
): (key: string, wish: Wish) => Promise<void> {
  const lines = new Map<string, Line<Wish>>();
  return (key, wish) => {
    const line = lines.get(key) ?? { last: Promise.resolve() };
    lines.set(key, line);
    if (line.waiting) {
      line.waiting = join(line.waiting, wish);
      return line.last;
    }
    line.waiting = wish;
    const takeTurn = () => {
      const next = line.waiting!;
      line.waiting = undefined;
      return run(next);
    };
    line.last = line.last.then(takeTurn, takeTurn);
    return line.last;
  };
}
