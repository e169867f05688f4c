import { useEffect } from 'react';
import { useSelector } from 'react-redux';

import { hasInternetConnection } from '../app/requests/callApi';
import { getCurrentEvent, getSocietySettings } from '../app/selectors';
import { store } from '../app/store';
import { getIsAuthenticated, getLoggedUserId } from '../auth/authState';
import { GAMIFICATION } from './achievementTypes';
import { trackAchievementUser } from './gamificationActions';
import { gamificationApi } from './gamificationApi';
import { getIsGamificationEnabled } from './gamificationState';
import { countMinute, judgeVisit, rememberDay, rememberVisit, type Visitor } from './visits';

const { DAYS_IN_A_ROW, TIME_ON_PLATFORM } = GAMIFICATION.types;
const MINUTE = 60_000;

/** A day is reported once it can be sent; until then each minute tries again. */
export async function trackVisit(visitor: Visitor, now: number): Promise<void> {
  const day = await judgeVisit(visitor, now);
  if (day === 'lost') {
    if (!(await hasInternetConnection())) return;
    await gamificationApi.deleteAchievementUser(DAYS_IN_A_ROW, visitor.eventId);
  }
  const isTold = day !== 'counts' || (await store.dispatch(trackAchievementUser(DAYS_IN_A_ROW)));
  if (day !== 'none' && isTold) await rememberDay(visitor, now);
  await rememberVisit(visitor, now);
}

export async function trackMinute(): Promise<void> {
  if (await countMinute()) await store.dispatch(trackAchievementUser(TIME_ON_PLATFORM));
}

/** Reports how long, and how many days in a row, the member has been with the open event. */
export function useTimeTracking(): void {
  const isAuthenticated = useSelector(getIsAuthenticated);
  const userId = useSelector(getLoggedUserId);
  const { id: eventId } = useSelector(getCurrentEvent);
  const { pravikEnabled } = useSelector(getSocietySettings);
  const isEnabled = useSelector(getIsGamificationEnabled);
  const isCounted = isAuthenticated && !!userId && !!eventId && !!pravikEnabled && isEnabled;
  useEffect(() => {
    if (!isCounted) return;
    // One after the other, for each reads what the last one wrote. A server that refuses is left alone.
    let visits = Promise.resolve();
    const visit = () => {
      visits = visits.then(() => trackVisit({ userId, eventId }, Date.now()));
      visits.catch(() => undefined);
    };
    visit();
    const timer = setInterval(() => {
      void trackMinute();
      visit();
    }, MINUTE);
    return () => clearInterval(timer);
  }, [isCounted, userId, eventId]);
}
