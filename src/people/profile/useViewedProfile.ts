import { useCallback, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useMemberNews } from '../../app/requests/useMemberNews';
import type { AppState } from '../../app/store';
import { getLoggedUserId } from '../../auth/authState';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import type { Friendship, UserId } from '../../profile/usersApi';
import { getFriendship, getUser } from '../usersActions';
import { getViewOf } from '../usersState';

/** Tells the backend whose profile was opened, and who has asked to be a contact. */
function useReports(id: UserId | null | undefined, friendship: Friendship | undefined) {
  const dispatch = useAppDispatch();
  const ownId = useSelector(getLoggedUserId);
  const { VIEW_USER_PROFILE, RECEIVE_CONTACT_REQUEST } = GAMIFICATION.types;
  useEffect(() => {
    if (id) void dispatch(trackAchievementUser(VIEW_USER_PROFILE, id));
  }, [dispatch, id, VIEW_USER_PROFILE]);
  const isRequest = !!friendship?.id && friendship.status === 0;
  const askerId = isRequest ? friendship.action_user_id : undefined;
  useEffect(() => {
    if (askerId && askerId !== ownId)
      void dispatch(trackAchievementUser(RECEIVE_CONTACT_REQUEST, String(askerId)));
  }, [dispatch, askerId, ownId, RECEIVE_CONTACT_REQUEST]);
}

/**
 * The profile of another user, up to date while the screen is in front. What was shown stays meanwhile, also when another profile was open on top.
 */
export function useViewedProfile(id: UserId | null | undefined) {
  const dispatch = useAppDispatch();
  const current = useSelector((state: AppState) => getViewOf(state, id));
  const [shown, setShown] = useState(current);
  if (current.user && current !== shown) setShown(current);
  const load = useCallback(() => {
    if (!id) return;
    void dispatch(getUser(id));
    void dispatch(getFriendship(id));
  }, [dispatch, id]);
  useMemberNews(load);
  const view = current.user ? current : shown;
  useReports(id, view.user?.friendship);
  return { ...view, error: current.error, reload: load };
}
