/*
 * Reads the wall out of the store for display. Posts, comments, likes and users lie in tables by
 * id, so a post's likers are found by going from its like ids to the likes and from there to the
 * users. The plain getters return what is held, while the likers and their label are derived and
 * memoized.
 */
import { createSelector } from '@reduxjs/toolkit';

import { getUserFullNameWithTitle } from '../app/texts/texts';
import { translate } from '../app/texts/TranslationService';
import { getCurrentUser, type WithAuth } from '../auth/authState';
import type { SocialComment, SocialPost, WallUser } from './wallRecords';
import type { WithSocialFeed } from './wallState';

type State = WithSocialFeed & WithAuth;

export const getWall = ({ socialFeed }: WithSocialFeed) => socialFeed;
const getId = (_: unknown, id: string) => id;

export const selectAllPosts = (state: WithSocialFeed) => getWall(state).postIds;

export const getPost = (state: WithSocialFeed, postId = ''): SocialPost | undefined =>
  getWall(state).posts[postId];

export const getComment = (state: WithSocialFeed, id: number): SocialComment | undefined =>
  getWall(state).comments[id];

/**
 * One shared object, so that an unknown author gives the same reference on each call.
 */
const NOBODY: Partial<WallUser> = {};

/** The author of a post or comment. */
export const getAuthor = (state: WithSocialFeed, entry?: { User?: number }): Partial<WallUser> =>
  getWall(state).users[entry?.User ?? 0] ?? NOBODY;

/**
 * An entry without a User is nobody's, even while the current user has no id either.
 */
export const getIsMine = (state: State, entry?: { User?: number }): boolean =>
  entry?.User !== undefined && entry.User === getCurrentUser(state).id;

/** For instance "You, Ada Byron and 2 others". */
function labelOf(names: string[]): string {
  const [first, second] = names;
  // One name gives -1 and stands alone, two give 0 and are joined, three give 1 and take the
  // singular.
  const more = names.length - 2;
  if (more < 0) return first ?? '';
  const and = translate('socialWallLikeAnd');
  if (!more) return `${first} ${and} ${second}`;
  const others = translate(more === 1 ? 'socialWallLikeOther' : 'socialWallLikeOtherPlural');
  return `${first}, ${second} ${and} ${more} ${others}`;
}

export const selectLikeUsersByPostId = createSelector(
  [getWall, getCurrentUser, getId],
  ({ posts, likes, users }, { id: ownId }, postId) => {
    // Ids whose like is not held drop out here.
    const held = (posts[postId]?.likes ?? []).map((id) => likes[id]).filter(Boolean);
    const own = held.find(({ User }) => User !== undefined && User === ownId);
    const others = held.filter((like) => like !== own);
    const nameOf = ({ User }: { User?: number }) =>
      getUserFullNameWithTitle(users[User!] ?? NOBODY);
    // Accounts may be gone by now.
    const names = others.map(nameOf).filter(Boolean);
    // A yourLikeId of 0 means that the member has no like on this post.
    return {
      users: held.map(({ User }) => users[User!]).filter(Boolean),
      label: labelOf(own ? [translate('socialWallLikeUserPlural'), ...names] : names),
      yourLikeId: own?.id ?? 0,
    };
  },
);
