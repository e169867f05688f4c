import type { AppThunk } from '../../app/store';
import { getUserDisplayName } from '../../app/texts/texts';
import { getCurrentUser, type UserData } from '../../auth/authState';
import { getJoinedGroupRooms } from '../conversationSelectors';
import { registerChatUser } from '../loading/conversationActions';
import { syncSeen } from '../loading/seenMessages';
import { updateParticipant, updateParticipantStatus } from '../talkState';
import {
  receiveBlockList,
  receivePrivateMessage,
  receiveRoomMessage,
  receiveRoster,
  receiveSubscription,
} from './incomingActions';
import type { IncomingChatMessage } from './parseStanza';
import { TalkManager } from './TalkManager';

/** Whose chat account is being made: of several requests only the last password would hold. */
let registering: number | undefined;

const registerOnce =
  ({ id }: UserData): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    if (registering === id) return undefined;
    registering = id;
    const password = await dispatch(registerChatUser());
    if (registering === id) registering = undefined;
    return password;
  };

/** Came in place of a refused one. When the server refuses it, too, another would not help. */
let renewedPassword: string | undefined;

const renewPassword =
  (user: UserData, onFailure: () => void): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isFirst = user.chat.jpassword !== renewedPassword;
    const password = isFirst ? await dispatch(registerOnce(user)) : undefined;
    if (password) renewedPassword = password;
    else await TalkManager.disconnect();
    if (isFirst && !password) onFailure();
  };

/** Passwords and tokens stay where they are. */
function toParticipant(user: UserData) {
  const { id = 0, title, firstName, lastName, imageUrl, color, jobTitle, companyName } = user;
  const displayName = getUserDisplayName(user);
  return { id, title, firstName, lastName, displayName, imageUrl, color, jobTitle, companyName };
}

/**
 * Connects the signed-in user. Answers false when another try may help, and calls `onFailure` when that
 * turns out later. `onUnseen` hears of each private message not on the screen.
 */
export const followSignIn =
  (
    onUnseen: (data: IncomingChatMessage) => void,
    onFailure: () => void = () => undefined,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const user = getCurrentUser(getState());
    const { jid, jpassword } = user.chat ?? {};
    dispatch(updateParticipant({ [String(user.id)]: toParticipant(user) }));
    if (jid && jid === TalkManager.jid) return true;
    // Somebody else's. Without one, rooms that a screen has entered already wait for the first login.
    if (TalkManager.jid) void TalkManager.disconnect();
    if (!jid || !jpassword) return !!(await dispatch(registerOnce(user)));
    await TalkManager.connect({
      userData: user,
      handleMessage: (data) => void (dispatch(receivePrivateMessage(data)) && onUnseen(data)),
      handleGroupMessage: (data) => dispatch(receiveRoomMessage(data)),
      handleRoster: ({ buddiesJids }) => {
        renewedPassword = undefined;
        void dispatch(receiveRoster(buddiesJids));
      },
      handleSubscription: (jid) => dispatch(receiveSubscription(jid)),
      handlePresence: (presence) => void dispatch(updateParticipantStatus(presence)),
      handleBlockList: (jids) => void dispatch(receiveBlockList(jids)),
      handleSeen: () => void dispatch(syncSeen()).catch(() => undefined),
      handleRefusal: () => void dispatch(renewPassword(user, onFailure)),
    });
    return !!TalkManager.jid;
  };

/** In the background the server keeps private messages, and the rooms go on without the user. */
export const followAppState =
  (appState: string): AppThunk<Promise<void>> =>
  async (_, getState) => {
    const { id: userId } = getCurrentUser(getState());
    if (userId === undefined) return;
    if (appState === 'background') await TalkManager.updateMyStatus(false);
    if (appState !== 'active') return;
    TalkManager.checkConnection();
    const rooms = getJoinedGroupRooms(getState()).map((jid) => ({ jid }));
    await TalkManager.joinRooms({ rooms, userId });
    await TalkManager.updateMyStatus(true);
    // With it all is asked for that went to the user's other devices meanwhile.
    await TalkManager.getRoster();
  };
