/** A member's stream by its number, or one's own camera. */
type Whose = number | 'own';

const streams = new Map<Whose, MediaStream[]>();
const listeners = new Set<() => void>();

function change(whose: Whose, changed: MediaStream[]): void {
  streams.set(whose, changed);
  listeners.forEach((listener) => listener());
}

/** Pictures that views can show. A room may still end while the next one has begun. */
export const shownStreams = {
  get: (whose: Whose): MediaStream | undefined => streams.get(whose)?.at(-1),
  /** Call the answer when it has ended. */
  show(whose: Whose, stream: MediaStream): () => void {
    change(whose, [...(streams.get(whose) ?? []), stream]);
    return () => change(whose, streams.get(whose)?.filter((one) => one !== stream) ?? []);
  },
  listen(listener: () => void): () => void {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
