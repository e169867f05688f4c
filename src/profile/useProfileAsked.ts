import { useEffect } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { getCurrentEvent } from '../app/selectors';
import { getSignInCompleteVisibility, setSignInCompleteStepsVisibility } from '../auth/authState';

/** For the screens that ask a member for their profile: the open event need not do it once more. */
export function useProfileAsked(): void {
  const isDue = useSelector(getSignInCompleteVisibility);
  const { id } = useSelector(getCurrentEvent);
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (isDue) dispatch(setSignInCompleteStepsVisibility(id, false));
  }, [dispatch, id, isDue]);
}
