/*
 * Describes the gamification requests to the backend, one function for each. They share a path
 * prefix, the need for a signed-in user and silent failure, and most hand back the typed answer.
 * None touches the store: the thunks call them and put the answers there.
 */
import { callApi, callForAnswer, type ApiCall } from '../app/requests/callApi';
import type { AchievementType } from './achievementTypes';
import type {
  AchievementDefinition,
  AchievementSet,
  AchievementTrackResult,
  AchievementUser,
  LeaderboardEntry,
} from './gamificationState';

const PAGE = 20;

type Request = { method?: 'post' | 'put' | 'delete'; data?: object };

// None of it interrupts the user: the screens show what they have.
const callOf = (path: string, request: Request = {}): ApiCall => ({
  apiConfig: { url: `/api/entities/${path}`, ...request },
  restrictions: { needsAuthenticatedUser: true },
  hideAlert: true,
});

/**
 * The answer's type is the caller's claim; nothing here checks it.
 */
const send = <Answer>(path: string, request?: Request) =>
  callForAnswer<Answer>(callOf(path, request));

/**
 * Ids go through this before they enter a path, so that a slash or question mark in one cannot
 * change the address.
 */
const part = encodeURIComponent;

export const gamificationApi = {
  // `query` is appended as it is, so the caller passes it ready for an address, such as
  // "filter=completed".
  getUserAchievements: ({ id, query }: { id: string; query?: string }) =>
    send<{ achievements: AchievementUser[]; totalPoints: number }>(
      `achievementUser/user/event/${part(id)}${query ? `?${query}` : ''}`,
    ),
  // Takes the plain id, unlike its neighbours, so that `forOpenEvent` can be given this function
  // directly.
  getAllAchievementSet: (eventId: string) =>
    send<AchievementSet[]>(`achievementSet/event/${part(eventId)}`),
  getAllAchievement: (setId: number) =>
    send<AchievementDefinition[]>(`achievement/achievementSet/${part(setId)}`),
  getLeaderboard: ({ eventId, page = 1, limit = PAGE }: LeaderboardPage) =>
    send<{ items?: LeaderboardEntry[] }>(
      `achievementUser/leaderboard/event/${part(eventId)}?page=${page}&limit=${limit}`,
    ),
  trackAchievement: (type: AchievementType, event: string, itemId?: string | number) => {
    // A number goes out as text, 1 as "1". Without an item the key is left out of the body.
    const item = itemId ? { itemId: String(itemId) } : {};
    const data = { type, event, ...item };
    return send<AchievementTrackResult>('achievementUser/add', { method: 'post', data });
  },
  deleteAchievementUser: (type: AchievementType, event: string) =>
    callApi(callOf('achievementUser', { method: 'delete', data: { type, event } })),
  claimReward: ({ achievementId }: { achievementId: number }) =>
    send<AchievementUser>('achievementUser', {
      method: 'put',
      data: { achievementId, rewardClaimed: true },
    }),
  // Unwraps the one field that is needed; the thunk turns a missing value into false.
  getIsGamificationEnabled: async ({ eventId }: { eventId: string }) =>
    (await send<{ gamification: boolean }>(`events/reference/${part(eventId)}`)).gamification,
};

type LeaderboardPage = { eventId: string; page?: number; limit?: number };
