import { ErrorService } from '../../app/ErrorService';
import { getNetworkInfo } from '../../app/requests/networkState';
import { failureTeller } from '../../app/requests/tellFailure';
import { isEventInstalled } from '../../app/selectors';
import { screenInFront } from '../../app/screenInFront';
import type { AppThunk } from '../../app/store';
import { checkIfUserIsAttendee } from '../../auth/attendeeCheck';
import {
  RESTRICTIONS,
  getCurrentUser,
  setOnBoardingVisibility,
  setSignInCompleteStepsVisibility,
} from '../../auth/authState';
import { setEventInstallContext } from '../../auth/gateActions';
import { installEventFromRealm, installNewReleaseFromUrl } from '../../content/eventActions';
import type { EventRecord } from '../../content/eventConfigurationState';
import { installationEnded } from '../../content/installing/installationsState';
import { toEventRecord, type KnownEvent } from '../opening/eventEntry';
import { isRefusedByGroup, showMigrationAlert } from '../opening/refusals';
import { getRelease } from './release';

/** Answers once the run has begun: what is set now still counts when the event opens. */
const startInstallation =
  (event: EventRecord): AppThunk =>
  (dispatch) => {
    dispatch(installNewReleaseFromUrl({ event })).catch((error: unknown) => {
      dispatch(installationEnded({ eventId: event.id }));
      ErrorService.showErrorAlert({ error, context: 'Install event' });
    });
  };

/**
 * Installs or updates an event, or opens the one that is on the device, unless `isWanted` says that
 * the user has gone elsewhere meanwhile.
 */
export const installOrOpen =
  (entry: KnownEvent, isWanted = () => true): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { needsUpdate, needsMigration } = getRelease(getState(), entry.id);
    if (!needsUpdate && needsMigration) {
      showMigrationAlert();
      return;
    }
    if ((await isRefusedByGroup(entry, isWanted)) || !isWanted()) return;
    const event = toEventRecord(entry);
    const isOffline = getNetworkInfo(getState()).isConnected === false;
    const mustStay = isOffline && isEventInstalled(getState(), entry.id);
    if (needsUpdate && !mustStay) dispatch(startInstallation(event));
    else await dispatch(installEventFromRealm({ event, isWanted }));
  };

/** Lets the profile or the welcome follow the first opening. */
export const installFirstTime =
  (entry: KnownEvent): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(installOrOpen(entry));
    dispatch(setSignInCompleteStepsVisibility(entry.id, true));
    dispatch(setOnBoardingVisibility(entry.id, true));
  };

/** What the user must be to have the event; nothing where anybody may. */
export function restrictionOf({ attendingOnly, groupCanAccessOnly, pravikOnly }: KnownEvent) {
  if (pravikOnly) return RESTRICTIONS.SIGN_IN;
  return attendingOnly || groupCanAccessOnly ? RESTRICTIONS.ATTENDEE : undefined;
}

/** Once somebody has signed in for it, the event's details go on by themselves. */
export const waitForSignIn = ({ id, groupCanAccessOnly }: KnownEvent, restrictionType: string) =>
  setEventInstallContext({
    id,
    restrictionType,
    ...(restrictionType === RESTRICTIONS.ATTENDEE && { groupCanAccessOnly }),
  });

/** Whether the member may have the event. A refusal offers another account, with which it goes on. */
export const checkAttendance =
  (entry: KnownEvent): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { id, attendingOnly, groupCanAccessOnly } = entry;
    if (!attendingOnly && !groupCanAccessOnly) return true;
    const tellFailure = failureTeller();
    void dispatch(waitForSignIn(entry, RESTRICTIONS.ATTENDEE));
    const { email } = getCurrentUser(getState());
    const check = { email, restrictedTo: id, groupId: groupCanAccessOnly };
    const checked = await dispatch(checkIfUserIsAttendee(check, screenInFront()));
    if (!checked) void tellFailure();
    // The store also remembers an earlier yes.
    return checked?.data === true;
  };
