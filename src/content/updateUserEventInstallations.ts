/*
 * Posts the installed events from the store to the backend, wrapped in a request action.
 */
import { callApi } from '../app/requests/callApi';
import { runRequest } from '../app/requests/runRequest';
import type { AppThunk } from '../app/store';
import { UPDATE_EVENT_INSTALLATIONS, type InstalledEvent } from '../society/societyState';

/**
 * Takes the complete list and not a difference, so a later report makes up for one that failed.
 * The call is restricted to signed-in users.
 */
const send = (events: InstalledEvent[]) =>
  callApi({
    apiConfig: {
      method: 'POST',
      url: '/api/entities/events/updateInstallations',
      data: { events },
    },
    restrictions: { needsAuthenticatedUser: true },
    hideAlert: true,
  });

/** Tells the backend which events this device has. A failed report goes with the next one. */
export const updateUserEventInstallations =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    const { installedEvents } = getState().society;
    // With nothing installed, no request goes out at all.
    if (!installedEvents.length) return;
    await dispatch(
      runRequest(UPDATE_EVENT_INSTALLATIONS, async () => void (await send(installedEvents))),
    );
  };
