import { runRequest } from '../app/requests/runRequest';
import type { AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { GAMIFICATION } from '../gamification/achievementTypes';
import { trackAchievementUser } from '../gamification/gamificationActions';
import { usersApi, type UserId } from './usersApi';
import {
  ACCEPT_FRIEND_REQUEST,
  CANCEL_FRIEND_REQUEST,
  DECLINE_FRIEND_REQUEST,
  GET_ALL_USERS,
  GET_FRIENDSHIP,
  GET_USER,
  IGNORE_FRIEND_REQUEST,
  REMOVE_FRIEND,
  REPORT_USER,
  SEND_FRIEND_REQUEST,
} from './usersState';

/** Dialogs close first: a snackbar would stand behind them. */
const SNACKBAR_DELAY = 1000;

const tellLater =
  (key: string): AppThunk =>
  (dispatch) => {
    setTimeout(() => dispatch(setSnackbarMessage(translate(key))), SNACKBAR_DELAY);
  };

/** A request that only succeeds or fails; its answer is not used. */
const DONE = true;
const done = async (work: Promise<unknown>) => {
  await work;
  return DONE;
};

export const getUser = (id: UserId) =>
  runRequest(GET_USER, async () => ({ data: await usersApi.getUser({ id }) }));

export const getAllUsers = (ids: UserId[]) =>
  runRequest(GET_ALL_USERS, async () => ({
    data: await Promise.all(ids.map((id) => usersApi.getUser({ id }))),
  }));

export const getFriendship = (id: UserId) =>
  runRequest(GET_FRIENDSHIP, async () => ({ data: await usersApi.getFriendship({ id }) }));

export const sendFriendRequest =
  (userId: UserId): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const sent = await dispatch(
      runRequest(SEND_FRIEND_REQUEST, () => done(usersApi.sendFriendRequest(userId))),
    );
    const { SEND_CONTACT_REQUEST } = GAMIFICATION.types;
    if (sent) void dispatch(trackAchievementUser(SEND_CONTACT_REQUEST, userId));
  };

export const cancelFriendRequest = (userId: UserId) =>
  runRequest(CANCEL_FRIEND_REQUEST, () => done(usersApi.cancelFriendRequest(userId)));

export const acceptFriendRequest = (userId: UserId) =>
  runRequest(
    ACCEPT_FRIEND_REQUEST,
    async () => {
      await usersApi.acceptFriendRequest(userId);
      return { userId };
    },
    { start: { userId } },
  );

export const declineFriendRequest = (userId: UserId) =>
  runRequest(DECLINE_FRIEND_REQUEST, () => done(usersApi.declineFriendRequest(userId)));

/** The backend forgets an ignored request only when it is removed, too. */
export const ignoreFriendRequest = (userId: UserId) =>
  runRequest(
    IGNORE_FRIEND_REQUEST,
    async () => {
      await usersApi.ignoreFriendRequest(userId);
      await usersApi.removeFriend(userId);
      return { userId };
    },
    { start: { userId } },
  );

export const removeFriend =
  (userId: UserId): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const removed = await dispatch(
      runRequest(REMOVE_FRIEND, () => done(usersApi.removeFriend(userId))),
    );
    if (removed) dispatch(tellLater('profileRemoveFromContactsDialogSuccess'));
  };

export const reportUser =
  (report: Parameters<typeof usersApi.reportUser>[0]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const reported = await dispatch(
      runRequest(REPORT_USER, () => done(usersApi.reportUser(report))),
    );
    if (reported) dispatch(tellLater('profileReportUserMessage'));
  };
