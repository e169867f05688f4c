import { CONFIGURATOR_URL } from '../app/build/properties';
import { callApi, callForAnswer } from '../app/requests/callApi';
import { pathSegment } from '../app/requests/pathSegment';
import { translate } from '../app/texts/TranslationService';
import type { UserData } from '../auth/authState';

/** Another user's profile as the backend shows it. */
export type FullProfile = Partial<UserData> & { id: number };

/** A user's id on the backend; links bring it as text. */
export type UserId = number | string;

/** An empty record stands for no relation. */
export type Friendship = {
  id?: number;
  /** 0: a request waits for its answer; 1: both are contacts. */
  status?: number;
  /** Who sent the request. */
  action_user_id?: number;
};

type Wanted = {
  id: UserId;
  /** Nobody asked for it: offline it fails without a word. */
  hideAlert?: boolean;
};

const signedIn = { needsAuthenticatedUser: true };
/** Fails with the `HttpError` itself: the account may be gone. */
const read = <Answer>(path: string, { id, hideAlert }: Wanted) =>
  callForAnswer<Answer>({
    apiConfig: { url: `/api/entities/${path}${pathSegment(id)}` },
    restrictions: signedIn,
    hideAlert,
    customErrorHandler: true,
    expectedStatus: 404,
  });

const post = (path: string, data: object) =>
  callApi({
    apiConfig: { method: 'post', url: `/api/entities/${path}`, data },
    restrictions: signedIn,
  });

/** The other user's phone shows `message`, behind the own name. */
const pushOf = (message: string) => ({
  event: null,
  push: { configuratorUrl: CONFIGURATOR_URL, message: translate(message) },
});

const removeFriend = (id: UserId) => post('friendships/deleteFriend', { from: Number(id) });

export const usersApi = {
  getUser: (wanted: Wanted) => read<FullProfile>('users/fullProfile', wanted),
  getFriendship: (wanted: Wanted) => read<Friendship>('friendships/getFriendship', wanted),
  sendFriendRequest: (id: UserId) =>
    post('friendships/friendRequest', { to: Number(id), ...pushOf('notificationContactRequest') }),
  acceptFriendRequest: (id: UserId) =>
    post('friendships/acceptFriendRequest', {
      from: Number(id),
      ...pushOf('notificationContactAccept'),
    }),
  ignoreFriendRequest: (id: UserId) =>
    post('friendships/ignoreFriendRequest', { from: Number(id) }),
  /** One operation for all three. */
  cancelFriendRequest: removeFriend,
  declineFriendRequest: removeFriend,
  removeFriend,
  reportUser: (report: { event: string; id: UserId; reason: string }) =>
    post('userObjections', { ...report, id: Number(report.id) }),
};
