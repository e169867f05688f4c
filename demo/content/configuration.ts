import type { Context } from './context.ts';
import { pick } from './random.ts';

const COLORS = [
  { primary: '#12474d', secondary: '#d98e4a', contrast: '#0f6f73', textSponsor: '#b3541e' },
  { primary: '#1f3a5f', secondary: '#e0a458', contrast: '#2b5d8a', textSponsor: '#a34a28' },
  { primary: '#3b4a3f', secondary: '#c8a15a', contrast: '#4d6b4f', textSponsor: '#8c5a1d' },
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
const HOUSE_ZONE = { timezone: 'Africa/Lagos', offsetTimezone: 60 };

export const CONFIGURATION_ROWS = ['argument', 'style', 'string'] as const;

export function configurationData(context: Context, index: number): Record<string, unknown> {
  const zone = context.plan.studio ? STUDIO_ZONE : HOUSE_ZONE;
  const all = {
    argument: { ...zone, app: { enableChat: false } },
    style: { color: pick(COLORS, context.seed) },
    string: { datetime: { default: dates } },
  };
  const row = CONFIGURATION_ROWS[index];
  const value = { [context.event.id]: { [row]: { all: all[row] } } };
  return { event: context.event.id, value: JSON.stringify(value) };
}

/** Minutes between the event's wall clock and UTC. */
export const offsetOf = (context: Context) =>
  context.plan.studio ? STUDIO_ZONE.offsetTimezone : HOUSE_ZONE.offsetTimezone;
