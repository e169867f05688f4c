import { createChat, type ReadArchive } from './chat/chatState.ts';
import { createAccounts, createTokens } from './society/accounts.ts';
import { createEvents, EVENT_IDS, type DemoEvent } from './society/events.ts';
import { createNews } from './society/news.ts';
import { SOCIETY } from './society/society.ts';
import { createWall } from './society/wall.ts';
import type { DemoState, Society } from './state.ts';

export type Start = {
  /** Another one than the demo's own. */
  society?: Society;
  /** One more event: a customer's own. */
  event?: DemoEvent;
  /** Another one gives other people, talks and pictures. */
  seed?: number;
  /** Events get a new release each day, which keeps their dates near today. */
  daily?: boolean;
  /** The archive of another chat server than the society's own. */
  readElsewhere?: ReadArchive;
};

const DAY = 86_400_000;

export const createState = ({
  society = SOCIETY,
  event,
  seed = 0,
  daily = false,
  readElsewhere,
}: Start): DemoState => ({
  society,
  today: Date.now(),
  accounts: createAccounts(),
  tokens: createTokens(),
  letters: [],
  invites: { 'invite-1': EVENT_IDS.congress },
  signInWay: 'email',
  grants: {},
  challenges: {},
  policy: { url: 'https://orvane.example.org/privacy', version: 1 },
  events: createEvents(daily ? Math.floor(Date.now() / DAY) : 0, seed, event),
  news: createNews(society.id),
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
