/*
 * Counts the minutes a signed-in member spends in a session and reports the achievement once nine
 * tenths of its length have passed. The count lives inside the effect, so it begins at zero on
 * each mount and whenever the session's values, the member or the settings change.
 */
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

import { useEventClock } from '../../app/dates/getEventClock';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { getIsAuthenticated, getLoggedUserId } from '../../auth/authState';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { getIsGamificationEnabled } from '../../gamification/gamificationState';

type Session = { id: string; start?: string | null; end?: string | null };

const MINUTE = 60_000;
/** How much of a session one must have seen. */
const SHARE = 0.9;

/** Reports who stays for nearly the whole session. */
export function useExpertAchievementTimeTracking({ id, start, end }: Session): void {
  const dispatch = useAppDispatch();
  const userId = useSelector(getLoggedUserId);
  const isSignedIn = useSelector(getIsAuthenticated);
  const isEnabled = useSelector(getIsGamificationEnabled);
  const clock = useEventClock();
  useEffect(() => {
    // Rounds down twice: 45 minutes give 40.5 and so 40. A session of one minute gives 0, which
    // starts no timer.
    const target = Math.floor(SHARE * Math.floor(clock.durationOf({ start, end }) / MINUTE));
    // Written as a negation so that a length that is not a number is turned away, too.
    if (!isSignedIn || !isEnabled || !start || !end || !(target > 0)) return;
    let minutes = 0;
    const timer = setInterval(() => {
      minutes += 1;
      if (minutes < target) return;
      // Stops before reporting, so one run of the effect reports once at most.
      clearInterval(timer);
      void dispatch(trackAchievementUser(GAMIFICATION.types.COMPLETE_VIRTUAL_SESSION, id));
    }, MINUTE);
    // `userId` is among the dependencies although the effect does not read it: another member must
    // not inherit the minutes.
    return () => clearInterval(timer);
  }, [dispatch, userId, isSignedIn, isEnabled, id, start, end, clock]);
}
