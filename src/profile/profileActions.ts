import { AUTH_CONTEXT } from '../app/authSteps';
import { ADD_PROFILE_IMAGE_AFTER_REGISTER, SIGNIN } from '../app/constants';
import { runRequest } from '../app/requests/runRequest';
import { failureTeller } from '../app/requests/tellFailure';
import { screenInFront, type OpenScreen } from '../app/screenInFront';
import type { AppThunk } from '../app/store';
import {
  getAuthSettings,
  getCurrentUser,
  getIsAuthenticated,
  getLoggedUserId,
  setUserData,
  type UserData,
} from '../auth/authState';
import { openNextAuthStep } from '../links/openAuthStep';
import {
  fieldsToSave,
  pictureKeyOf,
  savedFields,
  type EditedProfile,
  type ProfileFields,
} from './editedProfile';
import { parseFullProfileData } from './fullProfile';
import { goToAttendeeOrChatPermissions } from './goToAttendeeOrChatPermissions';
import { removeUnusedPictures } from './pictures/unusedPictures';
import { profileApi } from './profileApi';
import {
  GET_FULL_PROFILE,
  getFreePictures,
  picturesHeld,
  picturesReleased,
  UPDATE_FULL_PROFILE,
} from './profileState';
import { addUserAnalyticsSample } from './userSample';

/** The outside organisation that knows the members' profiles better, if there is one. */
const getSyncedOrganisation = (settings: ReturnType<typeof getAuthSettings>) => {
  const { isExternal, externalLoginSettings: outside, externalProfileSync } = settings;
  if (!isExternal) return externalProfileSync;
  return outside?.externalLoginOptions?.profileSync ? outside.externalPravikLogin : '';
};

let saves = 0;

const loadProfile = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const free = getFreePictures(getState());
  const savesBefore = saves;
  const code = getSyncedOrganisation(getAuthSettings(getState()));
  // Without it members see and edit what the backend has.
  if (code) await profileApi.syncExternalProfile(code).catch(() => undefined);
  const profile = await profileApi.getFullProfile();
  // Somebody else may have signed in since, and a save makes an older answer wrong.
  if (profile.id !== getLoggedUserId(getState()) || saves !== savesBefore) return;
  dispatch(setUserData(parseFullProfileData(profile)));
  void dispatch(removeUnusedPictures(free, profile));
};

/** Brings the signed-in user's own profile up to date. A failure leaves it as it was. */
export const getFullProfile =
  (silent = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // The backend shows no profile before the e-mail address is confirmed.
    if (!getIsAuthenticated(getState())) return;
    const load = () => dispatch(loadProfile());
    if (silent) await load().catch(() => undefined);
    else await dispatch(runRequest(GET_FULL_PROFILE, load));
  };

function goOn(editor: OpenScreen, context: string | undefined) {
  if (context === ADD_PROFILE_IMAGE_AFTER_REGISTER) {
    openNextAuthStep(editor, AUTH_CONTEXT.ADJUST_PROFILE_IMAGE_SUCCESS);
    return;
  }
  const asksMore = context === SIGNIN && editor.isInFront();
  editor.close();
  if (asksMore) goToAttendeeOrChatPermissions();
}

type Pictures = Pick<UserData, 'imageUrl' | 'coverUrl'>;

/** Both the old and the new ones: which of them are in use is open while the save runs. */
const changedPictures = (before: Pictures, after: Pictures) =>
  (['imageUrl', 'coverUrl'] as const)
    .filter((name) => (before[name] || '') !== after[name])
    .flatMap((name) => [before[name], after[name]])
    .filter(Boolean)
    .map(pictureKeyOf);

const send = (data: ProfileFields) =>
  runRequest(UPDATE_FULL_PROFILE, async () => {
    await profileApi.updateFullProfile({ data });
    saves += 1;
    return data;
  });

/** Saves the edited profile, and goes on with what the editor was opened for. */
export const updateFullProfile =
  (edited: EditedProfile, context?: string, editor = screenInFront()): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const tellFailure = failureTeller();
    const stored = getCurrentUser(getState());
    const data = fieldsToSave(edited, stored);
    const pictures = changedPictures(stored, data);
    dispatch(picturesHeld(pictures));
    const saved = await dispatch(send(data));
    dispatch(picturesReleased(pictures));
    if (getLoggedUserId(getState()) !== stored.id) return;
    if (!saved) return tellFailure();
    dispatch(setUserData(savedFields(saved)));
    void dispatch(getFullProfile(true));
    if (editor.isUnchanged()) goOn(editor, context);
    void addUserAnalyticsSample().catch(() => undefined);
  };
