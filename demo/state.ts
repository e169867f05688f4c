import type { ChatState } from './chat/chatState.ts';
import type { Account } from './society/accounts.ts';
import type { DemoEvent } from './society/events.ts';
import type { WallPost } from './society/wall.ts';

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

export type Friendship = {
  id: number;
  users: [number, number];
  status: 0 | 1;
  asker: number;
  /** The one who was asked has looked at the request. */
  seen?: boolean;
};

export type StoredPicture = {
  userId: number;
  /** What the address must carry for the one upload. */
  signature: string;
  type?: string;
  /** Base64. */
  content?: string;
};

/** A push message. */
export type Push = {
  id: number;
  /** Whom it is for: one user, the devices that have an event, or without both everybody. */
  user?: number;
  event?: string;
  body: string;
  data: Record<string, unknown>;
};

/** What a member has done, by achievement type: what it was done to, or the number of the report. */
export type Progress = { done: Record<string, string[]>; claimed: number[] };

/** As the platform keeps it: in the speaker's own words. */
export type Caption = { id: number; text: string; VirtualEventSessionId: number; UserId: number };

export type Announcement = {
  _id: string;
  subject: string;
  body: string;
  date: string;
  event: string;
  pinned?: boolean;
  mediaImage?: string;
};

/** How the society lets its members sign in: by e-mail only, or with the organisation as well. */
export type SignInWay = 'email' | 'page' | 'password';

/** What the organisation hands to the platform for a code. */
export type Grant = { accountId?: number; challenge?: string };

export type PollOption = { id: number; text: string | null; order: number };

export type Poll = { id: number; title: string; active: boolean; PollOptions: PollOption[] };

export type PollSet = {
  id: number;
  ExternalObjectId: number;
  /** Only "open" takes votes. */
  state: string;
  Polls: Poll[];
  /** By option. */
  votes: Record<string, number>;
};

export type QuestionLike = {
  id: number;
  QuestionId: number;
  UserId: number | null;
  active: boolean;
  updatedAt: string;
};

export type Question = {
  id: number;
  question: string;
  visible: boolean;
  order: number | null;
  updatedAt: string;
  QuestionLikes: QuestionLike[];
};

export type QuestionSet = {
  id: number;
  ExternalObjectId: number;
  state: 'open' | 'closed';
  Questions: Question[];
};

/** A member's key to one video channel, for one stream's number. */
export type VideoToken = {
  id: number;
  accessToken: string;
  /** Content id of the session, or the meeting's reference. */
  channelId: string;
  uid: number;
  /** Those who speak from the backstage are no attendees. */
  isAttendee: boolean;
};

/** A camera, slides or a listener in a video channel. */
export type ChannelMember = {
  /** Grows with each arrival. */
  id: number;
  uid: number;
  /** An audience only watches. */
  sends: boolean;
  isAudioMuted: boolean;
  isVideoMuted: boolean;
};

/** Whom this server plays: the society of a customer's settings. */
export type Society = { id: string; name: string; color: { primary: string; secondary: string } };

/** All that the servers remember. Tests lay their own over it with `has`. */
export type DemoState = {
  society: Society;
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
