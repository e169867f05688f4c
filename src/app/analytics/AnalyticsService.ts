/*
 * Keeps usage samples on the device until the configurator has taken them. `setup` has to register
 * the device first, because an upload names the stored installation; after that a timer repeats
 * the upload. Failures end in `ErrorService`, so callers need no handling of their own, and
 * samples that did not go up wait for the next round.
 */
import { analyticsLogger } from '../../platform/services/analyticsLogger';
import { createInstallation, sendSamples, updateInstallation } from './configuratorApi';
import { GENERATING_SCREENSHOTS } from '../constants';
import {
  configureDefaultInstallation,
  readInstallation,
  storeInstallation,
} from './deviceInstallation';
import { ErrorService } from '../ErrorService';
import { loggedEvent, parseEventNameForGA, type LoggerExtras } from './loggedEvents';
import { GOOGLE_ANALYTICS_ENABLED } from '../build/properties';
import { deleteSamples, getSamples, saveSample } from './samples';
import { getCurrentEvent } from '../selectors';
import { store } from '../store';

const UPLOAD_INTERVAL = 15 * 60 * 1000;

const logger = GOOGLE_ANALYTICS_ENABLED ? analyticsLogger : undefined;

class Analytics {
  private sendSamplesInterval: ReturnType<typeof setInterval> | undefined;

  configureDefaultInstallation = configureDefaultInstallation;
  parseEventNameForGA = parseEventNameForGA;

  /** Registers the device, uploads what waits, and goes on uploading. */
  async setup(): Promise<void> {
    if (GENERATING_SCREENSHOTS) return;
    // Taken before the first wait: a sample recorded while the device registers is later than this
    // and outlasts the first upload.
    const start = Date.now();
    try {
      // Fresh defaults win over stored fields, while a stored `_id` that they don't set survives
      // and turns the registration into an update.
      const installation = { ...(await readInstallation()), ...configureDefaultInstallation() };
      const register = installation._id ? updateInstallation : createInstallation;
      // The answer must be stored before the upload starts, which reads the installation from
      // storage again.
      await storeInstallation(await register(installation));
    } catch (error) {
      ErrorService.handleApiError({ error, context: 'Analytics setup' });
      return;
    }
    void this.sendSamplesToBackend(start);
    this.startSendSamplesInterval();
  }

  startSendSamplesInterval(): void {
    // A second `setup` would otherwise leave two timers running.
    clearInterval(this.sendSamplesInterval);
    this.sendSamplesInterval = setInterval(() => this.sendSamplesToBackend(), UPLOAD_INTERVAL);
  }

  /** Afterwards, samples recorded after `limit` stay, also when they went up. */
  async sendSamplesToBackend(limit?: number): Promise<void> {
    if (GENERATING_SCREENSHOTS) return;
    try {
      const samples = (await getSamples()).map(({ timestamp, name, object, arguments: args }) => ({
        timestamp: Number(timestamp),
        name,
        object,
        arguments: args,
      }));
      if (samples.length === 0) return;
      await sendSamples(await readInstallation(), samples);
      // Reached only when the upload has worked. With stamps 100 and 250 the limit is 250, so a
      // sample saved at 300 during the upload stays.
      await deleteSamples(limit ?? Math.max(...samples.map(({ timestamp }) => timestamp)));
    } catch (error) {
      ErrorService.handleApiError({ error, context: 'error deleting samples' });
    }
  }

  /** With `extras`, the outside logger hears of it too. */
  async addSample(
    name: string,
    object?: string | null,
    args: Record<string, unknown> = {},
    extras?: LoggerExtras,
  ): Promise<void> {
    if (GENERATING_SCREENSHOTS) return;
    try {
      // Saved first, so a failing logger costs no sample.
      await saveSample(name, object, args);
      if (!extras || !logger) return;
      const event = loggedEvent(name, extras, getCurrentEvent(store.getState()));
      await logger.log(event.name, event.parameters);
    } catch (error) {
      ErrorService.handleApiError({ error, context: 'error saving analytic sample in realm' });
    }
  }
}

export const AnalyticsService = new Analytics();
