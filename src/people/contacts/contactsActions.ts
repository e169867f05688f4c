import { runRequest } from '../../app/requests/runRequest';
import type { AppThunk } from '../../app/store';
import { getIsAuthenticated } from '../../auth/authState';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import type { UserId } from '../../profile/usersApi';
import { contactsApi, type ContactEntry } from './contactsApi';
import { GET_CONTACTS, GET_UNSEEN_REQUESTS_COUNT, MARK_FRIENDSHIP_AS_SEEN } from './contactsState';

const byName = (people: ContactEntry[]) => sortBy(people, 'lastName', 'firstName');

/** Contacts and requests, for an event or with the society's id for the society. */
export const getContacts = (eventId: string) =>
  runRequest(
    GET_CONTACTS,
    async () => {
      const { pending, friends } = await contactsApi.getContacts({ eventId });
      return { eventId, data: { pending: byName(pending), friends: byName(friends) } };
    },
    { start: { eventId } },
  );

export const getUnseenRequestsCount = () =>
  runRequest(GET_UNSEEN_REQUESTS_COUNT, async () => {
    const count = await contactsApi.getUnseenRequestsCount();
    // For 0 the request path hands out the whole answer.
    return { data: typeof count === 'number' ? count : 0 };
  });

/** One user's request, or all of them. */
export const markFriendshipAsSeen =
  (userId?: UserId): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const marked = await dispatch(
      runRequest(MARK_FRIENDSHIP_AS_SEEN, () => contactsApi.markFriendshipAsSeen({ userId })),
    );
    if (marked) void dispatch(getUnseenRequestsCount());
  };

/** The member has looked at the requests, unless the list was left before they had come. */
export const leaveContacts = (): AppThunk => (dispatch, getState) => {
  const { pending } = getState().contacts.data;
  if (getIsAuthenticated(getState()) && pending.length > 0) void dispatch(markFriendshipAsSeen());
};
