import { getUserJid } from '../app/chatAddresses';
import { isGone } from '../app/requests/httpClient';
import type { RequestActions } from '../app/requests/requestActions';
import { runRequest } from '../app/requests/runRequest';
import { failureTeller } from '../app/requests/tellFailure';
import type { AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { TalkManager } from '../chat/connection/TalkManager';
import { updateParticipantBlocked } from '../chat/talkState';
import { GAMIFICATION } from '../gamification/achievementTypes';
import { trackAchievementUser } from '../gamification/gamificationActions';
import { parseUserLinks } from '../profile/fullProfile';
import { usersApi, type Friendship, type UserId } from '../profile/usersApi';
import {
  ACCEPT_FRIEND_REQUEST,
  ACCOUNT_GONE,
  BLOCK_USER,
  CANCEL_FRIEND_REQUEST,
  DECLINE_FRIEND_REQUEST,
  GET_ALL_USERS,
  GET_FRIENDSHIP,
  GET_USER,
  getViewOf,
  outcomeOf,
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

/** Runs a request about another user, whose id goes with all of its actions. */
const runFor = <Answer extends object>(
  actions: RequestActions<Answer & { userId: UserId }, { userId: UserId }>,
  userId: UserId,
  ask: () => Promise<Answer>,
) => runRequest(actions, async () => ({ ...(await ask()), userId }), { start: { userId } });

/** The profile's page says itself what is missing without a network. */
const hideAlert = true;

/** Whether the relation is as wanted though the request has failed: its answer may have been lost. */
async function isDoneAlready(actions: typeof SEND_FRIEND_REQUEST, id: UserId): Promise<boolean> {
  const { status, action_user_id: asker } = await usersApi.getFriendship({ id, hideAlert });
  const isTheirs = status === 0 && String(asker) === String(id);
  return status === outcomeOf(actions).status && !isTheirs;
}

/** For operations whose answer says nothing. Answers whether it is done. */
const change =
  (
    actions: typeof SEND_FRIEND_REQUEST,
    userId: UserId,
    send: (id: UserId) => Promise<unknown>,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const tellFailure = failureTeller();
    const ask = async () => {
      await send(userId).catch(async (error: unknown) => {
        if (!(await isDoneAlready(actions, userId))) throw error;
      });
      return {};
    };
    const isDone = !!(await dispatch(runFor(actions, userId, ask)));
    if (!isDone) void tellFailure();
    return isDone;
  };

export const getUser = (id: UserId) =>
  runFor(GET_USER, id, async () => {
    const user = await usersApi.getUser({ id, hideAlert }).catch((error: unknown) => {
      throw isGone(error) ? ACCOUNT_GONE : error;
    });
    return { data: { ...user, Links: parseUserLinks(user.Links) } };
  });

export const getAllUsers = (ids: UserId[]) =>
  runRequest(GET_ALL_USERS, async () => ({
    data: await Promise.all(ids.map((id) => usersApi.getUser({ id, hideAlert }))),
  }));

export const getFriendship = (id: UserId) =>
  runFor(GET_FRIENDSHIP, id, async () => ({
    data: await usersApi.getFriendship({ id, hideAlert }),
  }));

export const sendFriendRequest =
  (userId: UserId): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const before = getState();
    const sent = await dispatch(change(SEND_FRIEND_REQUEST, userId, usersApi.sendFriendRequest));
    const { SEND_CONTACT_REQUEST } = GAMIFICATION.types;
    if (sent) void dispatch(trackAchievementUser(SEND_CONTACT_REQUEST, userId, before));
  };

/** Who has accepted it meanwhile stays a contact: the backend would remove them all the same. */
export const cancelFriendRequest =
  (userId: UserId): AppThunk<Promise<void>> =>
  async (dispatch) => {
    let accepted: Friendship | undefined;
    const cancel = async (id: UserId) => {
      const friendship = await usersApi.getFriendship({ id });
      if (friendship.status === 1) accepted = friendship;
      else await usersApi.cancelFriendRequest(id);
    };
    await dispatch(change(CANCEL_FRIEND_REQUEST, userId, cancel));
    if (!accepted) return;
    dispatch(GET_FRIENDSHIP.SUCCESS({ userId, data: accepted }));
    void dispatch(getUser(userId));
  };

export const acceptFriendRequest =
  (userId: UserId): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isDone = await dispatch(
      change(ACCEPT_FRIEND_REQUEST, userId, usersApi.acceptFriendRequest),
    );
    // An open profile now shows how to reach the contact.
    if (isDone && getViewOf(getState(), userId).user) void dispatch(getUser(userId));
  };

export const declineFriendRequest = (userId: UserId) =>
  change(DECLINE_FRIEND_REQUEST, userId, usersApi.declineFriendRequest);

/** The backend forgets an ignored request only when it is removed, too. */
export const ignoreFriendRequest = (userId: UserId) =>
  change(IGNORE_FRIEND_REQUEST, userId, async () => {
    await usersApi.ignoreFriendRequest(userId);
    await usersApi.removeFriend(userId);
  });

export const removeFriend =
  (userId: UserId): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const removed = await dispatch(change(REMOVE_FRIEND, userId, usersApi.removeFriend));
    if (removed) dispatch(tellLater('profileRemoveFromContactsDialogSuccess'));
  };

/** Blocks in the chat, or lets in again. A profile may lack the chat address; its id leads there too. */
const setBlocked =
  (jidOrId: UserId, blocked: boolean): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const tellFailure = failureTeller();
    const jid = String(jidOrId).includes('@') ? String(jidOrId) : getUserJid(jidOrId);
    const done = await dispatch(
      runRequest(BLOCK_USER, async () => {
        await (blocked ? TalkManager.blockUser(jid) : TalkManager.unblockUser(jid));
        const blockedParticipantIds = [parseInt(jid, 10)];
        dispatch(updateParticipantBlocked({ blockedParticipantIds, blocked }));
        return true;
      }),
    );
    if (!done) return tellFailure();
    dispatch(
      tellLater(blocked ? 'profileBlockUserDialogSuccess' : 'profileUnblockUserDialogSuccess'),
    );
  };

export const blockUser = (jidOrId: UserId) => setBlocked(jidOrId, true);
export const unblockUser = (jidOrId: UserId) => setBlocked(jidOrId, false);

export const reportUser =
  (report: Parameters<typeof usersApi.reportUser>[0]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const tellFailure = failureTeller();
    const reported = await dispatch(
      runRequest(REPORT_USER, async () => {
        await usersApi.reportUser(report);
        return true;
      }),
    );
    if (!reported) return tellFailure();
    dispatch(tellLater('profileReportUserMessage'));
  };
