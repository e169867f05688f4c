import { store } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { navigateIfLoggedIn } from '../components/buttons/navigateIfLoggedIn';
import { PravikUserList } from '../components/lists/PravikUserList';
import type { WallUser } from './wallRecords';
import { getPost } from './wallSelectors';

/** One post may be open when a push message leads to another. */
const keyOf = (objectId = '') => `post: ${objectId}`;

// Who only reads the wall needs no account; for all else a signed-out user gets the sign-in screen.

export const toPostDetail = (postId: string) =>
  navigateIfLoggedIn({
    stackName: 'PostDetailStack',
    screenName: 'PostDetail',
    params: { postId },
    key: keyOf(getPost(store.getState(), postId)?.object),
  });

/** The post that a push message names: its screen loads it. */
export const toNamedPost = (objectId: string, ownerId: string) =>
  navigateIfLoggedIn({
    stackName: 'PostDetailStack',
    screenName: 'PostDetail',
    params: { named: { objectId, ownerId } },
    key: keyOf(objectId),
  });

/** Without an id it writes a new post. */
export const toPostEditor = (editPostId?: string) =>
  navigateIfLoggedIn({
    stackName: 'PostEditorStack',
    screenName: 'PostEditor',
    params: {
      editPostId,
      title: translate(editPostId ? 'socialWallPostEditTitle' : 'socialWallPostTitle'),
    },
  });

export const toLikesDetail = (postId: string, users: WallUser[]) =>
  navigateIfLoggedIn({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    key: `likes_${postId}`,
    params: {
      title: translate('socialWallLikePlural'),
      children: <PravikUserList items={users} />,
    },
  });
