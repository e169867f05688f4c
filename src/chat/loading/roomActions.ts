import type { AppThunk } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { TalkManager } from '../connection/TalkManager';
import { getJoinedRooms } from '../conversationSelectors';
import { setJoinedRooms } from '../talkState';

type Room = { jid?: string };
type WithJid = { jid: string };

const hasJid = (room: Room): room is WithJid => !!room.jid;

// The connection enters them again when it comes back.
const ignoreLostConnection = () => undefined;

/** From now on their messages arrive live. */
export const joinRooms =
  (conversations: Room[]): AppThunk =>
  (dispatch, getState) => {
    const joined = getJoinedRooms(getState());
    const rooms = conversations.filter(hasJid).filter(({ jid }) => !joined.includes(jid));
    const userId = getLoggedUserId(getState());
    if (rooms.length === 0 || userId === undefined) return;
    dispatch(setJoinedRooms({ joinedRooms: [...joined, ...rooms.map(({ jid }) => jid)] }));
    TalkManager.joinRooms({ rooms, userId }).catch(ignoreLostConnection);
  };

/** Without arguments all that were joined. */
export const leaveRooms =
  (given?: Room[]): AppThunk =>
  (dispatch, getState) => {
    const joined = getJoinedRooms(getState());
    const rooms = given?.filter(hasJid) ?? joined.map((jid) => ({ jid }));
    const left = rooms.map(({ jid }) => jid);
    dispatch(setJoinedRooms({ joinedRooms: joined.filter((jid) => !left.includes(jid)) }));
    const userId = getLoggedUserId(getState());
    if (userId !== undefined) {
      TalkManager.leaveRooms({ rooms, userId }).catch(ignoreLostConnection);
    }
  };
