import type { AppThunk } from '../../app/store';
import { installationChanged } from '../../content/installing/installationsState';
import { installer } from '../../content/installing/Installer';

/** Starts again from the download, of what the server has by now. */
export const retryInstallation =
  (eventId: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    // The answer to the tap: the server may take its time.
    dispatch(installationChanged({ eventId, error: null, step: 0, progress: 0 }));
    return installer.retry(eventId);
  };
