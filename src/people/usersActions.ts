/*
 * Holds the thunks that load users and change how the member stands with them: contact requests,
 * blocking and reporting. Requests about one user carry that user's id in their actions, by which
 * the reducer drops answers about a profile no longer open. Changes of the friendship go through
 * one helper, which on a failure asks the backend how both stand before it calls the change
 * failed. Results reach the screens through the store, while failures and confirmations are told
 * from here.
 */
import { getUserJid } from '../app/chatAddresses';
import { isSameId } from '../app/isSameId';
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

/**
 * The text is translated when the timer fires, not when the thunk is dispatched.
 */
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

/**
 * Status 0 alone doesn't tell who asked, so the asker's id has to decide.
 */
const isTheirRequest = ({ status, action_user_id: asker }: Friendship, id: UserId) =>
  status === 0 && isSameId(asker, id);

/**
 * With id 4712, a found status 0 whose asker is 4712 isn't the outcome of sending, though the
 * status matches; with the member as asker it is.
 */
const isOutcome = (found: Friendship, actions: typeof SEND_FRIEND_REQUEST, id: UserId) =>
  found.status === outcomeOf(actions).status && !isTheirRequest(found, id);

/** The other member has asked, too, or has taken their request back. */
const isOvertaken = (found: Friendship, actions: typeof SEND_FRIEND_REQUEST, id: UserId) =>
  actions === SEND_FRIEND_REQUEST
    ? found.status !== undefined
    : actions === ACCEPT_FRIEND_REQUEST && !isTheirRequest(found, id);

/** An open profile shows contacts how to reach each other. */
const showContact =
  (userId: UserId): AppThunk =>
  (dispatch, getState) => {
    // Only for the profile already open: starting getUser makes its user the viewed one, so an
    // unconditional call would switch the view.
    if (getViewOf(getState(), userId).user) void dispatch(getUser(userId));
  };

const showRelation =
  (userId: UserId, data: Friendship): AppThunk =>
  (dispatch) => {
    // Reuses the success of loading a friendship, so a relation found on the way is stored just
    // like one that was asked for.
    dispatch(GET_FRIENDSHIP.SUCCESS({ userId, data }));
    if (data.status === 1) dispatch(showContact(userId));
  };

/** For operations whose answer says nothing, and may have been lost. Answers whether it is done. */
const change =
  (
    actions: typeof SEND_FRIEND_REQUEST,
    userId: UserId,
    send: (id: UserId) => Promise<unknown>,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const tellFailure = failureTeller();
    // Stays undefined when sending succeeds, and also when the lookup after a failure fails
    // itself.
    let found: Friendship | undefined;
    const ask = async () => {
      // A failed call may still have taken effect. If the lookup shows the wanted state, the error
      // is swallowed and the request succeeds; otherwise the first error goes on.
      await send(userId).catch(async (error: unknown) => {
        found = await usersApi.getFriendship({ id: userId, hideAlert });
        if (!isOutcome(found, actions, userId)) throw error;
      });
      // The answer is empty because runFor adds the user's id and the reducer knows the outcome of
      // each action.
      return {};
    };
    if (await dispatch(runFor(actions, userId, ask))) return true;
    // Without a found relation, or with one that doesn't explain the failure, the member is told
    // of an ordinary failure.
    if (!found || !isOvertaken(found, actions, userId)) {
      void tellFailure();
      return false;
    }
    // The relation has moved on: shows how it stands now in place of a failure.
    dispatch(showRelation(userId, found));
    if (actions === ACCEPT_FRIEND_REQUEST)
      dispatch(setSnackbarMessage(translate('profileRequestGoneMessage')));
    return false;
  };

export const getUser = (id: UserId) =>
  runFor(GET_USER, id, async () => {
    // A deleted account is rethrown as the marker ACCOUNT_GONE, so that it can be told from other
    // errors.
    const user = await usersApi.getUser({ id, hideAlert }).catch((error: unknown) => {
      throw isGone(error) ? ACCOUNT_GONE : error;
    });
    return { data: { ...user, Links: parseUserLinks(user.Links) } };
  });

/**
 * One failed user fails the whole request, and then none of the others is stored.
 */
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
    // Taken before the request, whose success already changes the friendship in the store.
    const before = getState();
    const sent = await dispatch(change(SEND_FRIEND_REQUEST, userId, usersApi.sendFriendRequest));
    const { SEND_CONTACT_REQUEST } = GAMIFICATION.types;
    if (sent) void dispatch(trackAchievementUser(SEND_CONTACT_REQUEST, userId, before));
  };

/** Who has accepted it meanwhile stays a contact: the backend would remove them all the same. */
export const cancelFriendRequest =
  (userId: UserId): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // Set inside cancel and read after the request, since change itself answers only with a
    // boolean.
    let accepted: Friendship | undefined;
    const cancel = async (id: UserId) => {
      const friendship = await usersApi.getFriendship({ id });
      // Nothing is sent for an accepted request, yet cancel resolves, so the change counts as
      // done.
      if (friendship.status === 1) accepted = friendship;
      else await usersApi.cancelFriendRequest(id);
    };
    await dispatch(change(CANCEL_FRIEND_REQUEST, userId, cancel));
    // Has to come after the change, whose success has just emptied the friendship; this puts
    // status 1 back.
    if (accepted) dispatch(showRelation(userId, accepted));
  };

export const acceptFriendRequest =
  (userId: UserId): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isDone = await dispatch(
      change(ACCEPT_FRIEND_REQUEST, userId, usersApi.acceptFriendRequest),
    );
    // The friendship is already status 1 in the store; what is still lacking are the contact
    // details, which need a new load.
    if (isDone) dispatch(showContact(userId));
  };

export const declineFriendRequest = (userId: UserId) =>
  change(DECLINE_FRIEND_REQUEST, userId, usersApi.declineFriendRequest);

/** The backend forgets an ignored request only when it is removed, too. */
export const ignoreFriendRequest = (userId: UserId) =>
  change(IGNORE_FRIEND_REQUEST, userId, async () => {
    // One after the other: if ignoring fails, nothing is removed.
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
    // Accepts both forms: what contains an @ is taken as a chat address, anything else is turned
    // into one.
    const jid = String(jidOrId).includes('@') ? String(jidOrId) : getUserJid(jidOrId);
    const done = await dispatch(
      runRequest(BLOCK_USER, async () => {
        // Awaited before the participant is marked, so a failed chat call leaves the blocked list
        // as it was.
        await (blocked ? TalkManager.blockUser(jid) : TalkManager.unblockUser(jid));
        // parseInt stops at the @: '4712@host' gives 4712.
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
        // Gives the request a truthy answer, by which success is told from failure below.
        return true;
      }),
    );
    if (!reported) return tellFailure();
    dispatch(tellLater('profileReportUserMessage'));
  };
