import { useFocusEffect } from '@react-navigation/native';
import { use, useCallback } from 'react';
import { useSelector } from 'react-redux';

import { getLoggedUserId } from '../../auth/authState';
import { followMemberNews, SocketContext } from './SocketProvider';

/**
 * Loads when the screen comes to the front, and while it is there each time the backend says that
 * others have done something that concerns the member.
 */
export function useMemberNews(load: () => void): void {
  const { socket } = use(SocketContext);
  const userId = useSelector(getLoggedUserId);
  useFocusEffect(load);
  useFocusEffect(useCallback(() => followMemberNews(socket, userId, load), [socket, userId, load]));
}
