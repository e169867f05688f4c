import { randomHex } from '../storage/encoding';
import type { CrashReporter } from './crash';

export type { CrashReporter };

// The service's own browser client would add more than a megabyte to the page.

let dsn = '';
const contexts: Record<string, Record<string, unknown>> = {};

/** One header line, one line for the item's kind, one for the item. */
function envelope({ name, message, stack }: Error) {
  const event = {
    event_id: randomHex(16),
    timestamp: Date.now() / 1000,
    platform: 'javascript',
    level: 'error',
    exception: { values: [{ type: name, value: message }] },
    contexts,
    extra: { stack },
  };
  return [{ event_id: event.event_id }, { type: 'event' }, event]
    .map((line) => JSON.stringify(line))
    .join('\n');
}

function capture(error: Error) {
  if (!dsn) return;
  const { protocol, host, username, pathname } = new URL(dsn);
  const address = `${protocol}//${host}/api${pathname}/envelope/?sentry_key=${username}&sentry_version=7`;
  fetch(address, { method: 'POST', body: envelope(error), keepalive: true }).catch(() => undefined);
}

/** Browsers say so when they pass a new size on in the next frame: nothing has failed. */
const NOTICE = 'ResizeObserver loop';

export const crash: CrashReporter = {
  init(options) {
    if (!options.dsn) return;
    dsn = options.dsn;
    const captureAny = (error: unknown) =>
      capture(error instanceof Error ? error : new Error(String(error)));
    window.addEventListener('error', ({ error, message }) => {
      if (!message.startsWith(NOTICE)) captureAny(error ?? message);
    });
    window.addEventListener('unhandledrejection', ({ reason }) => captureAny(reason));
  },
  setContext(name, record) {
    contexts[name] = record;
  },
  capture,
};
