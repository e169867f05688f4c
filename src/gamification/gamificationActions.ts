import { hasInternetConnection } from '../app/requests/callApi';
import { runRequest } from '../app/requests/runRequest';
import { failureTeller } from '../app/requests/tellFailure';
import { getCurrentEvent, getIsEventLevel, getSocietySettings } from '../app/selectors';
import type { AppState, AppThunk } from '../app/store';
import { getIsAuthenticated, getLoggedUserId } from '../auth/authState';
import type { AchievementType } from './achievementTypes';
import { gamificationApi } from './gamificationApi';
import {
  CLAIM_REWARD,
  GET_ALL_ACHIEVEMENT,
  GET_ALL_ACHIEVEMENT_SET,
  GET_LEADERBOARD,
  GET_USER_ACHIEVEMENTS,
  getIsGamificationEnabled,
  LOAD_IS_GAMIFICATION_ENABLED,
  showGamificationNotification,
} from './gamificationState';

const contextOf = (state: AppState) => `${getLoggedUserId(state)} ${getCurrentEvent(state).id}`;

/** An answer that comes when another event is open, or another member signed in, is nobody's. */
const forOpenEvent =
  <Answer>(ask: (eventId: string) => Promise<Answer>): AppThunk<Promise<Answer>> =>
  async (_, getState) => {
    const asked = contextOf(getState());
    const answer = await ask(getCurrentEvent(getState()).id);
    if (contextOf(getState()) !== asked) throw new Error('The event was left.');
    return answer;
  };

export const loadUserAchievements =
  ({ query }: { query?: string } = {}): AppThunk<Promise<unknown>> =>
  (dispatch) => {
    const ask = forOpenEvent((id) => gamificationApi.getUserAchievements({ id, query }));
    return dispatch(runRequest(GET_USER_ACHIEVEMENTS, async () => ({ data: await dispatch(ask) })));
  };

export const loadAllAchievement = ({ achievementSet }: { achievementSet: number }) =>
  runRequest(GET_ALL_ACHIEVEMENT, async () => ({
    data: await gamificationApi.getAllAchievement(achievementSet),
  }));

export const loadAllAchievementSet =
  ({ withAchievementsData = false } = {}): AppThunk<Promise<unknown>> =>
  (dispatch) =>
    dispatch(
      runRequest(GET_ALL_ACHIEVEMENT_SET, async () => {
        const data = await dispatch(forOpenEvent(gamificationApi.getAllAchievementSet));
        const active = withAchievementsData && data.find((set) => set.active);
        if (active) void dispatch(loadAllAchievement({ achievementSet: active.id }));
        return { data };
      }),
    );

export const loadLeaderboard =
  ({ page = 1 } = {}): AppThunk<Promise<unknown>> =>
  (dispatch) => {
    const ask = forOpenEvent((eventId) => gamificationApi.getLeaderboard({ eventId, page }));
    return dispatch(runRequest(GET_LEADERBOARD, async () => ({ data: await dispatch(ask), page })));
  };

export const claimReward =
  (achievementId: number): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const tellFailure = failureTeller();
    const claim = async () => ({ data: await gamificationApi.claimReward({ achievementId }) });
    const claimed = await dispatch(runRequest(CLAIM_REWARD, claim, { start: { achievementId } }));
    if (!claimed) return tellFailure();
    await dispatch(loadUserAchievements());
  };

const isCounted = (state: AppState) =>
  getIsGamificationEnabled(state) &&
  getIsAuthenticated(state) &&
  getIsEventLevel(state) &&
  !!getSocietySettings(state).pravikEnabled;

const isAtEnd = (percentage?: number) => percentage === 0 || percentage === 100;

/** Where something is done, and whether it counts there. */
export type CountingEvent = { id: string; counts: boolean };

export const getCountingEvent = (state: AppState): CountingEvent => ({
  id: getCurrentEvent(state).id,
  counts: isCounted(state),
});

type Deed = { type: AchievementType; itemId?: string | number; event: CountingEvent; by?: number };

const track =
  ({ type, itemId, event, by }: Deed): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    if (!event.counts || !(await hasInternetConnection().catch(() => false))) return false;
    // The request would be the next member's.
    if (getLoggedUserId(getState()) !== by) return false;
    try {
      const result = await gamificationApi.trackAchievement(type, event.id, itemId);
      const isThere = contextOf(getState()) === `${by} ${event.id}`;
      if (isThere && isAtEnd(result.notification?.percentage))
        dispatch(showGamificationNotification(result));
    } catch {
      // Reported by the request path; the user did something else than count points.
    }
    return true;
  };

/**
 * Tells the backend what the user did. Nobody need wait for it, and it never fails its caller.
 * Whoever had to wait for a server first gives the state `before` that: it counts for the event in
 * which it was done. Answers whether it was sent: what was may have counted, whatever came back.
 */
export const trackAchievementUser =
  (
    type: AchievementType,
    itemId?: string | number,
    before?: AppState,
  ): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const hasLeft = before && contextOf(getState()) !== contextOf(before);
    const done = hasLeft ? before : getState();
    return dispatch(
      track({ type, itemId, event: getCountingEvent(done), by: getLoggedUserId(done) }),
    );
  };

/** For what may have waited longer than the app was open. */
export const trackAchievementIn =
  (event: CountingEvent | undefined, type: AchievementType): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const open = getCountingEvent(getState());
    // Whether it counts may have become known since.
    const isOpen = !event || event.id === open.id;
    const by = getLoggedUserId(getState());
    return dispatch(track({ type, event: isOpen ? open : event, by }));
  };

/** Asks whether the open event has achievements. */
export const loadIsGamificationEnabled =
  (): AppThunk<Promise<unknown>> => async (dispatch, getState) => {
    // What a member did in an event may be sent after they left it.
    if (!getIsEventLevel(getState())) return;
    const ask = forOpenEvent((eventId) => gamificationApi.getIsGamificationEnabled({ eventId }));
    const load = async () => ({ isEnabled: !!(await dispatch(ask)) });
    await dispatch(runRequest(LOAD_IS_GAMIFICATION_ENABLED, load));
  };
