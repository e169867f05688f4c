import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { useCatchUp } from '../../chat/loading/catchUp';
import { loadTimeslotChatCardLastMessages } from '../../chat/loading/historyActions';
import { leaveRooms } from '../../chat/loading/roomActions';
import { GroupChatMessages } from '../../chat/rooms/GroupChatMessages';
import { useStoredRoom, type GivenRoom } from '../../chat/rooms/useRoom';
import { checkShouldStartConversation } from '../../chat/sending/startRoom';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { EmptyView } from '../../components/screen/EmptyView';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';

type ChatProps = {
  itemId: string;
  title?: string | null;
  /** Started at once when the session has no room yet; without it the member is asked. */
  fallbackConversation?: GivenRoom;
  hideHeader?: boolean;
};

/** Looks for the session's room, and makes one if wanted: another member may have done so before. */
function useSearch({ itemId, title, fallbackConversation }: ChatProps) {
  const dispatch = useAppDispatch();
  const [status, setStatus] = useState<'searching' | 'done' | 'failed'>('searching');
  const find = async (starts: boolean) => {
    if (starts) {
      return dispatch(checkShouldStartConversation({ roomId: itemId, title }, undefined, true));
    }
    const looked = dispatch(loadTimeslotChatCardLastMessages(itemId));
    return looked.then(
      () => true,
      () => false,
    );
  };
  const settle = (hasAnswer: boolean) => setStatus(hasAnswer ? 'done' : 'failed');
  const findFirst = useEffectEvent(() => find(!!fallbackConversation));
  useEffect(() => void findFirst().then(settle), [itemId]);
  const searchAgain = (starts = !!fallbackConversation) => {
    setStatus('searching');
    void find(starts).then(settle);
  };
  return { status, searchAgain };
}

/** What is said about a session, beside its broadcast or recording. */
export function Chat(props: ChatProps) {
  const { itemId, title, fallbackConversation, hideHeader } = props;
  const dispatch = useAppDispatch();
  const room = useStoredRoom({ ...fallbackConversation, roomId: itemId });
  const { status, searchAgain } = useSearch(props);
  useCatchUp(() => {
    if (!room) searchAgain();
  });
  const leave = useEffectEvent(() => {
    if (room) dispatch(leaveRooms([room]));
  });
  useEffect(() => () => leave(), []);

  if (!room) return <NoRoom status={status} onSearch={searchAgain} />;
  const { CHAT_VIRTUAL_SESSION } = GAMIFICATION.types;
  return (
    <GroupChatMessages
      conversation={{ ...room, title: title ?? room.title }}
      hideHeader={hideHeader}
      onMessageSent={() => void dispatch(trackAchievementUser(CHAT_VIRTUAL_SESSION, room.id))}
    />
  );
}

type NoRoomProps = { status: string; onSearch: (starts?: boolean) => void };

function NoRoom({ status, onSearch }: NoRoomProps) {
  if (status === 'searching') return <ActivityIndicator />;
  const hasFailed = status === 'failed';
  const start =
    translate('talkroomNewConversationConfirm') || translate('groupChatConversationTitle');
  return (
    <View style={styles.empty}>
      <EmptyView
        showImage={false}
        title={translate(hasFailed ? 'warningNoNetworkTitle' : 'groupChatNoMessages')}
        tapToRefreshTitle={hasFailed ? undefined : start}
        onRefresh={() => (hasFailed ? onSearch() : onSearch(true))}
      />
    </View>
  );
}

const styles = StyleSheet.create({ empty: { flex: 1, justifyContent: 'center' } });
