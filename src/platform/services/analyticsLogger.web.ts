/*
 * Browsers get no logger; the cast keeps callers checking for one.
 */
import type { AnalyticsLogger } from './analyticsLogger';

export type { AnalyticsLogger };

export const analyticsLogger = undefined as AnalyticsLogger | undefined;
