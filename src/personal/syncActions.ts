import type { AppThunk } from '../app/store';

type SyncOptions = {
  event: { id: string; name?: string };
  /** Only send: the answer changes nothing on the device. */
  skipRealmUpdate?: boolean;
  /** Nobody waits for it on the screen. */
  silentMode?: boolean;
};

/** Brings the user's own data to the backend and back. So far they stay on the device. */
export const syncEverything =
  (_options: SyncOptions): AppThunk<Promise<void>> =>
  async () =>
    undefined;
