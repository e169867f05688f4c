import { callApi, callForAnswer } from '../../app/requests/callApi';
import type { FullProfile, UserId } from '../../profile/usersApi';

export type ContactEntry = FullProfile & {
  additionalInfo?: string | null;
  /** Of a request: the signed-in user has seen it. */
  hasSeenFriendship?: boolean;
  /** Of a contact: shows in the attendee list of the event that was asked for. */
  visibleOnRequestedEvent?: boolean;
};

export type ContactsAnswer = { friends: ContactEntry[]; pending: ContactEntry[] };

const FRIENDSHIPS = '/api/entities/friendships';
const restrictions = { needsAuthenticatedUser: true };

/** The screens say themselves what is missing without a network. */
const hideAlert = true;

/** What the backend takes for "all requests". */
const ALL = 'asd';

export const contactsApi = {
  /** Of an event, or with the society's id of the society. */
  getContacts: ({ eventId }: { eventId: string }) =>
    callForAnswer<ContactsAnswer>({
      apiConfig: {
        url: `${FRIENDSHIPS}/friendsList?eventId=${encodeURIComponent(eventId)}&excludeSent=true`,
      },
      restrictions,
      hideAlert,
    }),
  markFriendshipAsSeen: ({ userId }: { userId?: UserId }) =>
    callApi({
      apiConfig: {
        method: 'post',
        url: `${FRIENDSHIPS}/markAsSeen`,
        data: { toMark: userId ?? ALL },
      },
      restrictions,
      hideAlert,
    }),
  getUnseenRequestsCount: () =>
    callApi({
      apiConfig: { url: `${FRIENDSHIPS}/countUnseenRequests` },
      restrictions,
      hideAlert,
    }),
};
