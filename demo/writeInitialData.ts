import { writeFileSync } from 'node:fs';
import { changeFile } from './content/generateEvent.ts';
import { createEvents, EVENT_IDS } from './society/events.ts';
import { firstDayOf } from './society/grid.ts';

/**
 * Writes the first release of an event, as a build for this single event carries it. Answers the
 * event's id and the release's number for the build's configuration.
 */
export function writeInitialData(path: string, eventId = EVENT_IDS.workshop) {
  const event = createEvents(0, 0).find(({ id }) => id === eventId);
  if (!event) throw new Error(`No event ${eventId}`);
  const { seed, size } = event;
  const release = 1;
  const firstDay = firstDayOf(event, Date.now());
  writeFileSync(path, changeFile({ seed, size, release, event, firstDay }));
  return { eventId, release };
}
