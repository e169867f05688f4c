import { getUserJid } from '../../app/chatAddresses';
import type { AppThunk } from '../../app/store';
import { getUserDisplayName } from '../../app/texts/texts';
import { getLoggedUserId } from '../../auth/authState';
import { isMemberKnown } from '../getMemberName';
import { talkApi } from '../talkApi';
import { updateParticipant, type ChatId } from '../talkState';

/** Messages come faster than the answers about their senders. */
const asked = new Set<string>();

/** Brings the names and pictures of people of whom only the ids are known. */
export const loadProfiles =
  (userIds: readonly ChatId[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { participants } = getState().talk;
    const ownId = String(getLoggedUserId(getState()));
    const isUnknown = (id: string) =>
      id !== ownId && !isMemberKnown(participants[id]) && !asked.has(id);
    const ids = [...new Set(userIds.map(String))].filter(isUnknown);
    if (ids.length === 0) return;
    ids.forEach((id) => asked.add(id));
    try {
      const users = await talkApi.getPravikInfoWithJid({ jids: ids.map(getUserJid) });
      const profiles = users.map(({ lastMessage, pendingMessages, ...user }) => [
        user.id,
        { ...user, displayName: getUserDisplayName(user) },
      ]);
      dispatch(updateParticipant(Object.fromEntries(profiles)));
    } catch {
      // The next message of theirs, or opening their chat, asks again.
    } finally {
      ids.forEach((id) => asked.delete(id));
    }
  };
