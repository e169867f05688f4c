import { readDate } from '../app/dates/deviceTime';
import { ErrorService } from '../app/ErrorService';
import type { BackendUser } from '../components/people/UserListItem';

type Activity = { foreign_id: string; verb: string; time?: string };

/** Normalised: people, comments and likes lie beside the posts, which name them by their ids. */
export type SocialPost = Activity & {
  id: string;
  /** The author, as comments and likes name them. */
  actor: number | string;
  /** Names the post in push messages. */
  object: string;
  time: string;
  message?: string | null;
  image?: string | null;
  User?: number;
  comments: number[];
  likes: number[];
};
export type SocialComment = Activity & { id: number; message: string; User?: number };
export type SocialLike = Activity & { id: number; User?: number };
export type WallUser = BackendUser & { id: number };

type Written<Entry> = Omit<Entry, 'User'> & { User?: WallUser };
export type CommentAnswer = Written<SocialComment>;
export type LikeAnswer = Written<SocialLike>;
export type PostAnswer = Written<Omit<SocialPost, 'comments' | 'likes'>> & {
  hidden?: boolean;
  comments?: CommentAnswer[] | null;
  likes?: LikeAnswer[] | null;
};
/** `id` only says that there is one: `getStreamId` is the id under which the wall knows it. */
export type SinglePostAnswer = Omit<PostAnswer, 'id'> & {
  id?: number | string;
  getStreamId: string;
};

export type WallEntities = {
  /** In the order of the wall. */
  posts: SocialPost[];
  comments: SocialComment[];
  likes: SocialLike[];
  users: WallUser[];
};

/** To the microsecond, which a phone's own `Date` may not read. */
const timeOf = ({ time }: CommentAnswer) => readDate(time).valueOf() || 0;
const byTime = (a: CommentAnswer, b: CommentAnswer) => timeOf(a) - timeOf(b);

const idOf = ({ id }: { id: number }) => id;

/** Hidden posts stay out, and those that can't be read: the others must show. */
export function readPosts(answers: PostAnswer[]): WallEntities {
  const found: WallEntities = { posts: [], comments: [], likes: [], users: [] };
  for (const answer of answers) {
    try {
      readPost(answer, found);
    } catch (error) {
      ErrorService.sendCrashReport({ error, context: 'Read post' });
    }
  }
  return found;
}

function readPost({ hidden, ...answer }: PostAnswer, found: WallEntities): void {
  if (hidden) return;
  const separate = <Entry extends { User?: WallUser }>({ User, ...entry }: Entry) => {
    if (User) found.users.push(User);
    return { ...entry, User: User?.id };
  };
  const comments = (answer.comments ?? []).toSorted(byTime);
  const likes = answer.likes ?? [];
  found.comments.push(...comments.map(separate));
  found.likes.push(...likes.map(separate));
  found.posts.push({
    ...separate(answer),
    comments: comments.map(idOf),
    likes: likes.map(idOf),
  });
}
