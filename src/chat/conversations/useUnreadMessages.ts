import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useSelector } from 'react-redux';

import { CHAT_ENABLED } from '../../app/build/properties';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { getIsAuthenticated } from '../../auth/authState';
import { getUnreadMessagesCount } from '../conversationSelectors';
import { loadGroupConversations } from '../loading/conversationActions';

/** Rooms tell of new messages only while the member is in them: the backend counts the others. */
export function useUnreadMessages(): number {
  const dispatch = useAppDispatch();
  const isAuthenticated = useSelector(getIsAuthenticated);
  useFocusEffect(
    useCallback(() => {
      if (isAuthenticated && CHAT_ENABLED) void dispatch(loadGroupConversations());
    }, [dispatch, isAuthenticated]),
  );
  return useSelector(getUnreadMessagesCount);
}
