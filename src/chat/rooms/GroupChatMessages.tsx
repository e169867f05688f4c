/*
 * Shows the messages of one room under an optional title bar and sends new ones. Each time the
 * screen gains focus the room is joined and the newest messages are requested; the selectors then
 * hand the stored result to the chat container. Catching up and retrying share one reload, which
 * neither joins the room nor resets the messages.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { useCatchUp } from '../loading/catchUp';
import { loadGroupChatMessages } from '../loading/historyActions';
import { joinRooms } from '../loading/roomActions';
import {
  getChatHasMoreMessages,
  getGroupChatMessages,
  getIsLoadingChatMessages,
  getLoadChatMessagesError,
} from '../messageSelectors';
import { ChatContainer } from '../messages/ChatContainer';
import { sendGroupMessage } from '../sending/sendGroupMessage';
import type { OpenRoom } from './useRoom';

type GroupChatMessagesProps = {
  conversation: OpenRoom;
  hideHeader?: boolean;
  /**
   * Called as soon as a message is handed over for sending, without waiting for the outcome.
   */
  onMessageSent?: () => void;
};

function useHistory(conversation: OpenRoom) {
  const { id } = conversation;
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  // Tells the first visit from later ones: it starts as false and turns true when the first load
  // resolves.
  const [hasLoaded, setHasLoaded] = useState(false);
  const messages = useSelector((state: AppState) => getGroupChatMessages(state, id));
  const isLoading = useSelector((state: AppState) => getIsLoadingChatMessages(state, id, false));
  const hasMore = useSelector((state: AppState) => getChatHasMoreMessages(state, id, false));

  // Being an effect event, it reads the `hasLoaded` of the latest render, though the effect below
  // does not list it.
  const loadNewest = useEffectEvent(() => {
    // Another screen may have left the room: what was said since is in the archive only.
    dispatch(joinRooms([conversation]));
    // The first load asks for a reset. Coming back with focus does not, since `hasLoaded` is true
    // by then.
    return dispatch(loadGroupChatMessages({ conversation, resetOnSuccess: !hasLoaded }));
  });
  // Runs for a new room and for each return to the screen; losing focus runs it too, but then
  // nothing is loaded.
  useEffect(() => {
    if (isFocused) void loadNewest().then(() => setHasLoaded(true));
  }, [id, isFocused]);
  const reload = () =>
    void dispatch(loadGroupChatMessages({ conversation, resetOnSuccess: false }));
  useCatchUp(reload);

  // The oldest message held stands last, and its timestamp is where the next older page starts. An
  // empty list requests nothing.
  const onLoadMore = () => {
    const lastTimestamp = messages.at(-1)?.timestamp;
    if (lastTimestamp) void dispatch(loadGroupChatMessages({ conversation, lastTimestamp }));
  };
  // The `false` in these selectors marks the id as that of a group; without it `PrivateChat` reads
  // its private talks.
  const hasFailed = useSelector((state: AppState) => !!getLoadChatMessagesError(state, id, false));
  useRetry(hasFailed, reload);
  // Until the first load resolves the room counts as loading, even in the moments before the
  // request has reached the store. Otherwise it could look empty for a short time.
  return {
    messages,
    isLoading: isLoading || !hasLoaded,
    hasMore,
    onLoadMore,
    onReload: hasFailed ? reload : undefined,
  };
}

/** What is said in a room. */
export function GroupChatMessages(props: GroupChatMessagesProps) {
  const { conversation, hideHeader = false, onMessageSent } = props;
  const dispatch = useAppDispatch();
  const history = useHistory(conversation);
  const send = (message: string) => {
    void dispatch(sendGroupMessage({ conversation, message }));
    onMessageSent?.();
  };
  return (
    <View style={styles.page}>
      {!hideHeader && <TitleBar {...conversation} />}
      <ChatContainer
        {...history}
        isPrivate={false}
        conversation={conversation}
        onSendMessage={send}
      />
    </View>
  );
}

function TitleBar({ title, inactive }: OpenRoom) {
  // A room without a title gets no bar, not even when it is inactive.
  if (!title) return null;
  // The leading space belongs to the addition, so an active room's title ends without a stray
  // blank.
  const closed = inactive ? ` ${translate('talkroomDisabledTopicTitle')}` : '';
  return (
    <View style={styles.bar}>
      <MediumText text={`${title}${closed}`} numberOfLines={2} style={styles.title} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  bar: {
    paddingVertical: spacing.s,
    paddingHorizontal: spacing.l,
    borderBottomWidth: 1,
    borderBottomColor: Palette.LIGHTGRAY3,
  },
  title: { ...textStyles.mediumTextSemibold, lineHeight: 20, textAlign: 'center' },
});
