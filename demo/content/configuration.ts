/*
 * Builds the event's configuration records, one for each name in `CONFIGURATION_ROWS`. The plan
 * decides the time zone, and the seed picks the colours. `offsetOf` reads the same two zones, so
 * content that uses it agrees with the zone in the record.
 */
import type { Context } from './context.ts';
import { pick } from './random.ts';

/** One set for each look of the pictures, in their order. */
const COLORS = [
  { primary: '#12474d', secondary: '#d98e4a', contrast: '#0f6f73', textSponsor: '#b3541e' },
  { primary: '#1f3a5f', secondary: '#e0a458', contrast: '#2b5d8a', textSponsor: '#a34a28' },
  { primary: '#4d5b46', secondary: '#d9824f', contrast: '#8a5a2b', textSponsor: '#a34a28' },
  { primary: '#2f5a4c', secondary: '#d9a640', contrast: '#37705e', textSponsor: '#8c5a1d' },
  { primary: '#3a3f66', secondary: '#e08f74', contrast: '#59609a', textSponsor: '#a34a28' },
];

const dates = {
  longDateFormat: 'dddd, D MMM YYYY',
  shortDateFormat: 'ddd',
  dayMonthDateFormat: 'D MMM',
  dayMonthYearDateFormat: 'D MMM YYYY',
  timeFormat: 'HH:mm',
  pickerDateFormat: 'ddd, D MMM',
  locale: 'en-GB',
};

/** Zones without summer time, so that the studio event's instants need no table. */
export const STUDIO_ZONE = { timezone: 'America/Puerto_Rico', offsetTimezone: -240 };
/**
 * The offset is added to UTC: 09:00 UTC is 10:00 here and 05:00 in the studio zone.
 */
const HOUSE_ZONE = { timezone: 'Africa/Lagos', offsetTimezone: 60 };

export const CONFIGURATION_ROWS = ['argument', 'style', 'string'] as const;

export function configurationData(context: Context, index: number): Record<string, unknown> {
  const zone = context.plan.studio ? STUDIO_ZONE : HOUSE_ZONE;
  // The event's own colours are spread last and replace the picked ones key by key; an event
  // without any keeps the picked set.
  const all = {
    argument: { ...zone, app: { enableChat: true } },
    style: { color: { ...pick(COLORS, context.seed), ...context.event.color } },
    string: { datetime: { default: dates } },
  };
  const row = CONFIGURATION_ROWS[index];
  // Index 1, for example, nests the colours under the event's id, then `style`, then `all`. The
  // whole goes into the record as JSON text, not as an object.
  const value = { [context.event.id]: { [row]: { all: all[row] } } };
  return { event: context.event.id, value: JSON.stringify(value) };
}

/** Minutes between the event's wall clock and UTC. */
export const offsetOf = (context: Context) =>
  context.plan.studio ? STUDIO_ZONE.offsetTimezone : HOUSE_ZONE.offsetTimezone;
