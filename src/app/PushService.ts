/*
 * Puts a guard before the operations of the push platform: each call first checks that an id is
 * set, then starts the service with it, then runs the operation. Callers get the operation's own
 * result, or false without an id. Tags are written and removed under the same key, so what one
 * method adds its counterpart can take away.
 */
import { toBase64Utf8 } from '../platform/storage/encoding';
import { push, type PushEvent, type PushTags } from '../platform/services/push';
import { ONE_SIGNAL_APP_ID, PRAVIK_URL, PUSH_STAND_IN_URL } from './build/properties';

const id = push.isStandIn ? PUSH_STAND_IN_URL : ONE_SIGNAL_APP_ID;
/**
 * Worked out once on loading; the placeholder 'NOTENTERED' counts as no id.
 */
const isSet = Boolean(id) && id !== 'NOTENTERED';

/** In a build without a push service the operation answers false and touches nothing. */
const onlyIfOneSignalSet =
  <Arguments extends unknown[], Result>(operation: (...args: Arguments) => Result) =>
  (...args: Arguments): Result | false => {
    if (!isSet) return false;
    // Runs before each operation, so callers need no start of their own, and `push.start` has to
    // bear being called again and again.
    push.start(id);
    return operation(...args);
  };

type EventHandler = (event: PushEvent) => void;

const USER_TAG = 'tag_userId';
const MEMBER_TAG = 'tag_is_member';

export const PushService = {
  setup: onlyIfOneSignalSet(push.setup),
  addEventTag: onlyIfOneSignalSet((eventId: string) => push.addTag(`tag_${eventId}`, eventId)),
  removeEventTag: onlyIfOneSignalSet((eventId: string) => push.removeTag(`tag_${eventId}`)),
  /** The same user of another backend gets another tag. */
  addUserTag: onlyIfOneSignalSet((userId: number | string) =>
    push.addTag(USER_TAG, toBase64Utf8(`${userId}${PRAVIK_URL}`)),
  ),
  removeUserTag: onlyIfOneSignalSet(() => push.removeTag(USER_TAG)),
  addMemberTag: onlyIfOneSignalSet(() => push.addTag(MEMBER_TAG, 'is_member')),
  removeMemberTag: onlyIfOneSignalSet(() => push.removeTag(MEMBER_TAG)),
  setExternalUserId: onlyIfOneSignalSet((id: string) => push.login(id)),
  removeExternalUserId: onlyIfOneSignalSet(() => push.logout()),
  getTags: onlyIfOneSignalSet((callback: (tags: PushTags) => void) => {
    // When the tags can't be read, the failure is swallowed and `callback` never runs; nobody
    // should wait for it.
    push.getTags().then(callback, () => undefined);
  }),
  deleteTag: onlyIfOneSignalSet((key: string) => push.removeTag(key)),
  addEventListener: onlyIfOneSignalSet(push.addEventListener),
  removeEventListener: onlyIfOneSignalSet(push.removeEventListener),
  /** These two answer the operation that registers the handler. */
  setNotificationWillShowInForegroundHandler: (handler: EventHandler) =>
    onlyIfOneSignalSet(() => push.addEventListener('foregroundWillDisplay', handler)),
  setNotificationOpenedHandler: (handler: EventHandler) =>
    onlyIfOneSignalSet(() => push.addEventListener('click', handler)),
};
