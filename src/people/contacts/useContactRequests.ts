import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { getIsAuthenticated } from '../../auth/authState';
import { getUnseenRequestsCount } from './contactsActions';
import { getUnseenRequests } from './contactsState';

/** How many requests to be a contact the member has not seen, asked whenever the screen shows. */
export function useContactRequests(): number {
  const dispatch = useAppDispatch();
  const isAuthenticated = useSelector(getIsAuthenticated);
  useFocusEffect(
    useCallback(() => {
      if (isAuthenticated) void dispatch(getUnseenRequestsCount());
    }, [dispatch, isAuthenticated]),
  );
  return useSelector(getUnseenRequests);
}
