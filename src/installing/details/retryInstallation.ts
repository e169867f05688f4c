import { ErrorService } from '../../app/ErrorService';
import type { AppThunk } from '../../app/store';
import {
  resetErrorState,
  updateError,
  type EventRecord,
} from '../../content/eventConfigurationState';
import { INSTALLATION_ERRORS } from '../../content/installing/installationSteps';
import { installer } from '../../content/installing/Installer';

/** Starts again from the download, of what the server has by now. */
export const retryInstallation =
  (event: EventRecord): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // The answer to the tap: the server may take its time.
    dispatch(resetErrorState());
    try {
      await installer.initialize({ event });
      await installer.retry();
    } catch (error) {
      ErrorService.sendCrashReport({ error, context: 'Retry installation' });
      dispatch(updateError(INSTALLATION_ERRORS.GENERAL));
    }
  };
