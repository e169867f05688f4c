import { isEventInstalled } from '../app/selectors';
import { getAllKeys, retrieveData } from '../app/storage/storage';
import { CURRENT_RELEASE_KEY, STUDIO_CURRENT_RELEASE_KEY } from '../app/storage/storageKeys';
import type { AppThunk } from '../app/store';
import { INSTALL_EVENT } from './eventConfigurationState';

const RELEASE_KEYS = [CURRENT_RELEASE_KEY, STUDIO_CURRENT_RELEASE_KEY];

/** The record of an event's release is written once all of its content is there. */
export async function isOnDevice(eventId: string): Promise<boolean> {
  const releases = await Promise.all(RELEASE_KEYS.map((key) => retrieveData(key + eventId)));
  return releases.some((release) => typeof release === 'number');
}

/** An app that was killed in time has the event, but not its entry in the list. */
export const completeInstalledEvents =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    const keys = (await getAllKeys()) || [];
    for (const start of RELEASE_KEYS)
      for (const key of keys.filter((one) => one.startsWith(start))) {
        const eventId = key.slice(start.length);
        if (!isEventInstalled(getState(), eventId)) dispatch(INSTALL_EVENT.SUCCESS({ eventId }));
      }
  };
