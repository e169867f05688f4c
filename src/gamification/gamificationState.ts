/*
 * Holds the state of gamification: the types of the backend's answers, the actions, the reducer
 * and the selectors. Requests announce themselves with REQUEST and end with SUCCESS or FAILURE;
 * most parts of the state keep `loading` and `error` beside their data, so old data stays visible
 * during a reload or after a failure. The ranking grows by pages, and notifications wait in a
 * queue. Leaving an event puts everything back to the start.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';
import { createRequestActions } from '../app/requests/requestActions';
import { resetCurrentEvent } from '../content/eventConfigurationState';
import type { AchievementType, GAMIFICATION } from './achievementTypes';

type ValueOf<Table> = Table[keyof Table];

export type AchievementLevel = {
  points: number;
  /** Steps to reach. */
  taskParameter: number;
  /**
   * Decides how `currentValue` is read: as steps against `taskParameter`, or as a percentage.
   */
  typeParameter: ValueOf<typeof GAMIFICATION.typeParameter>;
};

export type AchievementDefinition = {
  id: number;
  icon: string;
  title: string;
  subtitle: string;
  type: AchievementType;
  category: string;
  levels: AchievementLevel[];
  /**
   * Needed for the reward button to appear on the last level.
   */
  rewardOn?: boolean;
  rewardTitle?: string | null;
  rewardText?: string | null;
  rewardUrl?: string | null;
  /** "image" for a picture; anything else means the video. */
  rewardMediaType?: string | null;
  rewardImage?: string | null;
  rewardVideo?: string | null;
};

/** How far the signed-in user has come with one achievement. */
export type AchievementUser = {
  AchievementId: number;
  /**
   * Typed as present, yet it can be missing in an answer when the definition was deleted; the
   * sections leave such entries out.
   */
  Achievement: AchievementDefinition;
  /** Steps, or percent. */
  currentValue: number;
  /** 1 for the first. */
  currentLevel: number;
  totalPoints: number;
  rewardUnblocked: boolean;
  /**
   * Turns the claim button into one that opens the reward.
   */
  rewardClaimed: boolean;
};

export type AchievementSet = { id: number; active: boolean };

export type LeaderboardEntry = {
  id: number;
  user: {
    id: number;
    displayName?: string | null;
    title?: string | null;
    firstName?: string | null;
    lastName?: string | null;
    color?: string | null;
    imageUrl?: string | null;
  };
  points: number;
  rank: number;
};

/** What the backend says to an action of the user. */
export type AchievementTrackResult = {
  /**
   * Just a percentage of 0 or 100 gets as far as the store; the tracking thunk drops the others.
   */
  notification?: { title: string; subtitle: string; level: string; percentage: number };
  achievement?: { icon: string };
};

/**
 * `totalPoints` is null until the first answer, which tells "not loaded" from "none".
 */
type UserAchievements = { achievements: AchievementUser[]; totalPoints: number | null };
type Request<Data> = { loading: boolean; error: string | null; data: Data };

export type GamificationState = {
  userAchievements: Request<UserAchievements>;
  /**
   * Has no `data` like the others, so its cases in the reducer are written out.
   */
  claimReward: { loading: boolean; error: string | null; achievementUser: AchievementUser | null };
  allAchievementSet: Request<AchievementSet[]>;
  allAchievement: Request<AchievementDefinition[]>;
  leaderboard: Request<{ items: LeaderboardEntry[] }> & {
    /** The last page that was answered. */
    page: number;
    /**
     * True once a page came back without entries. A last page that is full or half full does not
     * set it; the empty one after it does.
     */
    isComplete: boolean;
  };
  isAchievementNotificationVisible: boolean;
  /** What the toast shows. */
  notification: AchievementTrackResult | null;
  /** What it shows after that: each for its whole time. */
  laterNotifications: AchievementTrackResult[];
  /** Off until the open event's own switch is known. */
  isGamificationEnabled: boolean;
};

export type WithGamification = { gamification: GamificationState };

type Loaded<Data> = { data: Data };

export const GET_USER_ACHIEVEMENTS =
  createRequestActions<Loaded<UserAchievements>>('GET_USER_ACHIEVEMENTS');
/**
 * The second type is what REQUEST carries.
 */
export const CLAIM_REWARD = createRequestActions<
  Loaded<AchievementUser>,
  { achievementId: number }
>('CLAIM_REWARD');
export const resetReward = createAction('RESET_REWARD');
export const setRewardActive = createAction<Loaded<AchievementUser>>('SET_REWARD_ACTIVE');
export const GET_ALL_ACHIEVEMENT_SET =
  createRequestActions<Loaded<AchievementSet[]>>('GET_ALL_ACHIEVEMENT_SET');
export const GET_ALL_ACHIEVEMENT =
  createRequestActions<Loaded<AchievementDefinition[]>>('GET_ALL_ACHIEVEMENT');
/**
 * SUCCESS brings the page number along, because the reducer decides by it whether to add or to
 * begin anew.
 */
export const GET_LEADERBOARD = createRequestActions<
  Loaded<{ items?: LeaderboardEntry[] }> & { page: number }
>('GET_LEADERBOARD');
export const showAchievementNotification = createAction(
  'TOGGLE_ACHIEVEMENT_NOTIFICATION',
  (isVisible: boolean) => ({ payload: { isVisible } }),
);
export const showGamificationNotification = createAction<AchievementTrackResult | undefined>(
  'SHOW_GAMIFICATION_NOTIFICATION',
);
/**
 * Hiding is showing nothing: the same action without a payload moves the queue on.
 */
export const hideGamificationNotification = () => showGamificationNotification(undefined);
export const LOAD_IS_GAMIFICATION_ENABLED = createRequestActions<{ isEnabled: boolean }>(
  'LOAD_IS_GAMIFICATION_ENABLED',
);

/**
 * Spread into each part, so the parts do not share one object.
 */
const empty = { loading: false, error: null };

const initialState: GamificationState = {
  userAchievements: { ...empty, data: { achievements: [], totalPoints: null } },
  claimReward: { ...empty, achievementUser: null },
  allAchievementSet: { ...empty, data: [] },
  allAchievement: { ...empty, data: [] },
  leaderboard: { ...empty, data: { items: [] }, page: 0, isComplete: false },
  isAchievementNotificationVisible: false,
  notification: null,
  laterNotifications: [],
  isGamificationEnabled: false,
};

/**
 * Also clears the error of the last attempt, which is why the SUCCESS cases leave `error` alone.
 */
const begin = { loading: true, error: null };

/**
 * Adds an answered page to the ranking. Users may move between pages while someone scrolls, so
 * those already held are skipped; a user held from page 1 keeps that place and those points until
 * page 1 is loaded again.
 */
function addPage(
  state: GamificationState,
  { data, page }: Loaded<{ items?: LeaderboardEntry[] }> & { page: number },
) {
  const { leaderboard } = state;
  const held = page === 1 ? [] : leaderboard.data.items;
  const known = new Set(held.map(({ user }) => user.id));
  // Remembers a user while testing, so repeats within one page go too: with 7 held, an answer of
  // 7, 8, 8 adds a single 8. `add` returns the set, which is truthy.
  const isNew = ({ user }: LeaderboardEntry) => !known.has(user.id) && !!known.add(user.id);
  const answered = data.items ?? [];
  leaderboard.data.items = [...held, ...answered.filter(isNew)];
  // Judged by what was answered, not by what was new: a page of nothing but known users does not
  // end the list.
  Object.assign(leaderboard, { loading: false, page, isComplete: !answered.length });
}

export const gamificationReducer = createReducer(initialState, (builder) => {
  // These three share the same shape, so one loop writes their cases.
  const loads = [
    ['userAchievements', GET_USER_ACHIEVEMENTS],
    ['allAchievementSet', GET_ALL_ACHIEVEMENT_SET],
    ['allAchievement', GET_ALL_ACHIEVEMENT],
  ] as const;
  for (const [field, { REQUEST, SUCCESS, FAILURE }] of loads) {
    // `void` matters in the short form: Immer throws when a reducer changes its draft and also
    // returns another value.
    builder
      .addCase(REQUEST, (state) => void Object.assign(state[field], begin))
      .addCase(SUCCESS, (state, { payload }) => {
        Object.assign(state[field], { loading: false, data: payload.data });
      })
      .addCase(FAILURE, (state, { payload }) => {
        // `data` is left as it was, so a failed reload does not empty a screen.
        Object.assign(state[field], { loading: false, error: payload.error });
      });
  }
  builder
    .addCase(GET_LEADERBOARD.REQUEST, (state) => void Object.assign(state.leaderboard, begin))
    .addCase(GET_LEADERBOARD.SUCCESS, (state, { payload }) => addPage(state, payload))
    .addCase(GET_LEADERBOARD.FAILURE, (state, { payload }) => {
      // `page` and the items stay, so the same page can be asked for again.
      Object.assign(state.leaderboard, { loading: false, error: payload.error });
    })
    .addCase(CLAIM_REWARD.REQUEST, (state) => void Object.assign(state.claimReward, begin))
    .addCase(CLAIM_REWARD.SUCCESS, (state, { payload }) => {
      Object.assign(state.claimReward, { loading: false, achievementUser: payload.data });
    })
    .addCase(CLAIM_REWARD.FAILURE, (state, { payload }) => {
      Object.assign(state.claimReward, { loading: false, error: payload.error });
    })
    .addCase(resetReward, (state) => {
      // Forgets the claimed achievement together with any error.
      state.claimReward = initialState.claimReward;
    })
    .addCase(setRewardActive, (state, { payload }) => {
      // Puts an achievement in the place of a claimed one without a request, and drops a running
      // or failed state.
      state.claimReward = { ...empty, achievementUser: payload.data };
    })
    .addCase(showAchievementNotification, (state, { payload }) => {
      state.isAchievementNotificationVisible = payload.isVisible;
    })
    .addCase(showGamificationNotification, (state, { payload }) => {
      // While one is shown, others queue behind it. A then B shows A; hiding brings B, and hiding
      // again gives null. A payload that finds the place empty is shown at once.
      if (payload && state.notification) state.laterNotifications.push(payload);
      else state.notification = payload ?? state.laterNotifications.shift() ?? null;
    })
    .addCase(LOAD_IS_GAMIFICATION_ENABLED.SUCCESS, (state, { payload }) => {
      // REQUEST and FAILURE have no case here, so a failed question leaves the switch as it was.
      state.isGamificationEnabled = payload.isEnabled;
    })
    // Each event has achievements of its own. An update opens the same event again.
    .addCase(resetCurrentEvent, () => initialState);
});

/**
 * The selectors ask just for the `gamification` part, so they take any state that has it, and they
 * return stored references, which change when the reducer changes that part.
 */
export const getUserAchievements = ({ gamification }: WithGamification) =>
  gamification.userAchievements;
export const getAllAchievementSet = ({ gamification }: WithGamification) =>
  gamification.allAchievementSet;
export const getAllAchievement = ({ gamification }: WithGamification) =>
  gamification.allAchievement;
export const getLeaderboard = ({ gamification }: WithGamification) => gamification.leaderboard;
export const getClaimReward = ({ gamification }: WithGamification) => gamification.claimReward;
export const getIsGamificationEnabled = ({ gamification }: WithGamification) =>
  gamification.isGamificationEnabled;
export const getAchievementNotification = ({ gamification }: WithGamification) =>
  gamification.notification;
