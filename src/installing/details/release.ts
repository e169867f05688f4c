import { isEventInstalled } from '../../app/selectors';
import type { WithEventConfiguration } from '../../content/eventConfigurationState';
import type { WithSociety } from '../../society/societyState';

export type Release = { needsUpdate: boolean; needsMigration: boolean; size: number };

/**
 * What is to be done for an event. The store holds the answer about the event asked about last:
 * of any other event only its being on the device is known.
 */
export function getRelease(state: WithEventConfiguration & WithSociety, eventId: string): Release {
  const { update } = state.eventConfiguration;
  if (update.eventId !== eventId) {
    return { needsUpdate: !isEventInstalled(state, eventId), needsMigration: false, size: 0 };
  }
  return {
    needsUpdate: update.needsUpdate || update.currentRelease === 0,
    needsMigration: update.needsMigration ?? false,
    size: Number(update.size) || 0,
  };
}
