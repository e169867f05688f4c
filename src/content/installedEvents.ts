import { isEventInstalled } from '../app/selectors';
import {
  getCurrentRelease,
  getEventsWithRelease,
  getStudioCurrentRelease,
} from '../app/storage/storage';
import type { AppThunk } from '../app/store';
import { INSTALL_EVENT, type EventRecord } from './eventConfigurationState';

/** The record of an event's release is written once all of its content is there. */
export async function isOnDevice(eventId: string): Promise<boolean> {
  const releases = await Promise.all([
    getCurrentRelease({ eventId }),
    getStudioCurrentRelease({ eventId }),
  ]);
  return releases.some((release) => typeof release === 'number');
}

/**
 * The release that an event opens with. One that moves to the studio's releases has its old data until
 * the first of them is in.
 */
export async function readInstalledRelease({ id: eventId, hasStudioReleases }: EventRecord) {
  const studio = await getStudioCurrentRelease({ eventId });
  const old = await getCurrentRelease({ eventId });
  const isStudio = typeof studio === 'number' || (!!hasStudioReleases && typeof old !== 'number');
  return { release: Number(isStudio ? studio : old) || 0, hasStudioReleases: isStudio };
}

/** An app that was killed in time has the event, but not its entry in the list. */
export const completeInstalledEvents =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    for (const eventId of await getEventsWithRelease())
      if (!isEventInstalled(getState(), eventId)) dispatch(INSTALL_EVENT.SUCCESS({ eventId }));
  };
