import moment, { type Moment } from 'moment-timezone';

// For what was written, sent or agreed upon at some instant: the device's clock shows it. What happens
// in an event is shown by the event's clock.

export const deviceTime = (instant: number | Date = Date.now()): Moment => moment(instant);

/** Without an offset it counts in the device's time zone. */
export const readDate = (text: string | null | undefined): Moment =>
  moment(text ?? null, [moment.ISO_8601, moment.RFC_2822]);
