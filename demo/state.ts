import type { Friendship } from './answers/friendships.ts';
import type { StoredPicture } from './answers/profile.ts';
import type { ReadArchive } from './chat/archive.ts';
import { createChat, type ChatState } from './chat/chatState.ts';
import { createAccounts, createTokens, type Account } from './society/accounts.ts';
import type { Progress } from './society/achievements.ts';
import type { Caption } from './society/captions.ts';
import { createEvents, EVENT_IDS, type DemoEvent } from './society/events.ts';
import type { Grant, SignInWay } from './society/organisation.ts';
import { createNews, type Announcement } from './society/news.ts';
import type { PollSet } from './society/polls.ts';
import type { VideoToken } from './society/videoTokens.ts';
import type { ChannelMember } from './videoChannels.ts';
import { createWall, type WallPost } from './society/wall.ts';
import type { QuestionSet } from './society/questions.ts';
import type { Push } from './pushes.ts';

type Fields = Record<string, unknown>;

/** What the live channel's `emit` takes. */
export type LiveMessage = [name: string, payload?: unknown, to?: { objectId: string | number }];

/** As the app sends them, with the platform's own id. */
export type Meeting = Fields & {
  id: number;
  reference: string;
  UserId: number;
  ownerId: string;
  buddyId: number | null;
  /** The buddy's answer: waiting, accepted, declined. */
  status?: 0 | 1 | 2;
  deleted?: boolean;
};

/** All that the servers remember. Tests lay their own over it with `has`. */
export type DemoState = {
  /** Milliseconds since 1970, for the dates of the events. */
  today: number;
  accounts: Account[];
  /** Tokens in force, each with its user's id. */
  tokens: Record<string, number>;
  /** What the platform has e-mailed, with the token of each letter's link. */
  letters: { to: string; about: string; token: string; used?: boolean }[];
  /** Tokens of invites, each with its event's id. */
  invites: Record<string, string>;
  signInWay: SignInWay;
  /** What the outside organisation hands out for its codes. */
  grants: Record<string, Grant>;
  /** PKCE challenges by the id under which the platform keeps their verifiers. */
  challenges: Record<string, string>;
  policy: { url: string; version: number; whatChanged?: string; updatedAt?: string };
  events: DemoEvent[];
  news: Announcement[];
  /** Ids of the news meant for one user. */
  targeted: Record<number, string[]>;
  installations: Fields[];
  samples: Fields[];
  /** What the users' devices report, by user id. */
  installedEvents: Record<number, Fields[]>;
  /** Personal data by user and event id. */
  personal: Record<string, Fields>;
  /** What the members set up themselves. */
  meetings: Meeting[];
  /** Settings of users for an event, by user and event id. */
  eventSettings: Record<string, Fields>;
  friendships: Friendship[];
  /** The picture store, by storage key. One without content has only been asked for. */
  pictures: Record<string, StoredPicture>;
  /** Posts of all events, newest first. */
  wall: WallPost[];
  /** Entries of the notification centre by user id; those with `read` no longer count. */
  notifications: Record<number, Fields[]>;
  /** Users whose devices must still hear that their notification centre has changed. */
  bells: number[];
  /** All that has been sent, oldest first. */
  pushes: Push[];
  /** Live rooms by content id or meeting's reference; a session's one appears when asked for. */
  virtualSessions: Record<string, Fields>;
  /** What was said in the live rooms, by the room's own number. */
  captions: Record<number, Caption[]>;
  /** What members ask the speakers, by content id; a session's one appears when asked for. */
  questionSets: Record<string, QuestionSet>;
  /** What the live channel must still tell the devices. */
  liveMessages: LiveMessage[];
  /** By content id; a session's set appears when asked for. */
  pollSets: Record<string, PollSet>;
  /** Keys to the video channels that have not been given back. */
  videoTokens: VideoToken[];
  /** Who is in each video channel, in the order in which they came; without those where nobody is. */
  videoChannels: Record<string, ChannelMember[]>;
  /** At round tables, by anybody, ever: none gets the number of an earlier one. */
  seatsTaken: number;
  /** Milliseconds for which a seat waits for a device whose connection was lost. */
  seatPatience: number;
  chat: ChatState;
  /** By user and event id. */
  achievements: Record<string, Progress>;
};

export type Start = {
  /** Another one gives other people, talks and pictures. */
  seed?: number;
  /** Events get a new release each day, which keeps their dates near today. */
  daily?: boolean;
  /** The archive of another chat server than the society's own. */
  readElsewhere?: ReadArchive;
};

const DAY = 86_400_000;

export const createState = ({ seed = 0, daily = false, readElsewhere }: Start): DemoState => ({
  today: Date.now(),
  accounts: createAccounts(),
  tokens: createTokens(),
  letters: [],
  invites: { 'invite-1': EVENT_IDS.congress },
  signInWay: 'email',
  grants: {},
  challenges: {},
  policy: { url: 'https://orvane.example.org/privacy', version: 1 },
  events: createEvents(daily ? Math.floor(Date.now() / DAY) : 0, seed),
  news: createNews(),
  targeted: {},
  installations: [],
  samples: [],
  installedEvents: {},
  personal: {},
  meetings: [],
  eventSettings: {},
  friendships: [],
  pictures: {},
  wall: createWall(),
  notifications: {},
  bells: [],
  pushes: [],
  virtualSessions: {},
  captions: {},
  questionSets: {},
  liveMessages: [],
  pollSets: {},
  videoTokens: [],
  videoChannels: {},
  seatsTaken: 0,
  seatPatience: 20_000,
  chat: createChat({ readElsewhere, isLively: daily }),
  achievements: {},
});
