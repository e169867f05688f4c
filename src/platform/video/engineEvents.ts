/*
 * Keeps the listeners of each event in the order they were added, and calls them in turn; they can
 * only be removed all together.
 */
import type { VideoEvents } from './videoTypes';

type Name = keyof VideoEvents;

/** Those who listen to one engine. */
export function createEngineEvents() {
  const listeners = new Map<Name, ((...details: never[]) => void)[]>();
  return {
    on<Event extends Name>(event: Event, listener: VideoEvents[Event]): void {
      // A new list replaces the old one, so a `tell` under way keeps to its own.
      listeners.set(event, [...(listeners.get(event) ?? []), listener]);
    },
    tell<Event extends Name>(event: Event, ...details: Parameters<VideoEvents[Event]>): void {
      listeners.get(event)?.forEach((listener) => listener(...(details as never[])));
    },
    clear: () => listeners.clear(),
  };
}
