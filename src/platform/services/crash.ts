import * as Sentry from '@sentry/react-native';

export type CrashReporter = {
  /** Without an address nothing is ever reported. */
  init(options: { dsn: string }): void;
  /** Stays with every later report until it is replaced. */
  setContext(name: string, record: Record<string, unknown>): void;
  capture(error: Error): void;
};

/** The client also reports crashes of the native side and errors that nobody catches. */
export const crash: CrashReporter = {
  init: ({ dsn }) => {
    if (dsn) Sentry.init({ dsn });
  },
  setContext: (name, record) => Sentry.setContext(name, record),
  capture: (error) => void Sentry.captureException(error),
};
