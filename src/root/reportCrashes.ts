/*
 * Starts crash reporting with the configured DSN on import.
 */
import { SENTRY_DSN } from '../app/build/properties';
import { crash } from '../platform/services/crash';

crash.init({ dsn: SENTRY_DSN });
