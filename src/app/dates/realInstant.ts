import moment, { type Moment } from 'moment-timezone';

import { toIsoText } from './toIsoText';

/** How an event writes its times. */
export type EventClock = {
  timezone?: string;
  /** Minutes that its clocks are ahead of UTC, for events without a zone. */
  timeOffset: number;
  /** False: it stores what the clock on its wall shows, written as if it were UTC. */
  storesInstants: boolean;
};

export const findZone = (name?: string) => (name && moment.tz.zone(name) ? name : undefined);

/** `wall` is a UTC time with the hours that the event's clocks show. */
export function wallTimeToInstant(wall: Moment, { timezone, timeOffset }: Partial<EventClock>) {
  const zone = findZone(timezone);
  return zone ? wall.clone().tz(zone, true) : wall.clone().subtract(timeOffset, 'minutes');
}

type Timed = { kind?: string | null };

/**
 * When a stored time of an item really is, in milliseconds. Meetings are true instants in every
 * event. Not a number without a time.
 */
export function getRealInstant(
  { kind }: Timed,
  time: string | number | null | undefined,
  clock: EventClock,
): number {
  if (!time) return NaN;
  const stored = moment.utc(toIsoText(time), moment.ISO_8601);
  const isInstant = kind === 'Appointment' || clock.storesInstants;
  return (isInstant ? stored : wallTimeToInstant(stored, clock)).valueOf();
}
