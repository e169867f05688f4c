import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { useTimeout } from '../../app/hooks/useTimeout';
import { NavigationService } from '../../app/NavigationService';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { ImageAssets } from '../../components/images/ImageAssets';
import { LongList } from '../../components/lists/LongList';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { TalkManager } from '../connection/TalkManager';
import {
  getConversations,
  getConversationsProgress,
  type ListedConversation,
} from '../conversationSelectors';
import { useCatchUp } from '../loading/catchUp';
import { loadGroupConversations } from '../loading/conversationActions';
import { joinRooms, leaveRooms } from '../loading/roomActions';
import { ConversationRow } from './ConversationRow';

const CLOSE = { name: 'close', onPress: () => NavigationService.pop() };

/** All conversations of the user. While they show, their rooms tell at once what is said. */
export function MyConversations() {
  const { zoZivuzureContext = false } = useRouteParams<'MyConversations'>();
  const dispatch = useAppDispatch();
  const conversations = useSelector(getConversations);
  useNavigationScreenOptions({
    title: translate('talkWindowTitle'),
    headerRightIcons: zoZivuzureContext ? [CLOSE] : [],
    useDefaultHeaderLeft: !zoZivuzureContext,
  });

  const areBuddiesKnown = useSelector(({ talk }: AppState) => talk.areBuddiesKnown);
  const reload = () => {
    void dispatch(loadGroupConversations());
    // With it come the private conversations; at the login their request may have been lost.
    if (!areBuddiesKnown) TalkManager.getRoster().catch(() => undefined);
  };
  const load = useEffectEvent(reload);
  const leaveAll = useEffectEvent(() => void dispatch(leaveRooms()));
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) load();
  }, [isFocused]);
  useEffect(() => () => leaveAll(), []);
  useCatchUp(() => void dispatch(loadGroupConversations()));
  const progress = useSelector(getConversationsProgress);
  useRetry(progress === 'failed', reload);
  useEffect(() => {
    // A session that was open meanwhile has left its room.
    if (isFocused) dispatch(joinRooms(conversations.filter(({ kind }) => kind === 'groupchat')));
  }, [conversations, dispatch, isFocused]);

  return (
    <Container>
      <ConversationList {...{ conversations, progress }} onReload={reload} />
    </Container>
  );
}

const keyOf = ({ kind, id }: ListedConversation) => `${kind} ${id}`;
const renderEntry = (conversation: ListedConversation) => (
  <ConversationRow conversation={conversation} />
);

const PATIENCE = 15_000;

type ConversationListProps = {
  conversations: ListedConversation[];
  progress: ReturnType<typeof getConversationsProgress>;
  onReload: () => void;
};

function ConversationList({ conversations, progress, onReload }: ConversationListProps) {
  // A chat server that can't be reached tells of no failure.
  const [isLate, setIsLate] = useState(false);
  useTimeout(() => setIsLate(true), PATIENCE);
  if (conversations.length > 0) {
    return (
      <LongList
        entries={conversations}
        keyOf={keyOf}
        typeOf={({ kind }) => kind}
        renderEntry={renderEntry}
      />
    );
  }
  if (progress === 'loading' && !isLate) return <ActivityIndicator />;
  if (progress !== 'loaded') return <NotLoaded onRefresh={onReload} />;
  return (
    <EmptyView
      title={translate('talkMessageEmptyState')}
      imageSource={ImageAssets.chatEmptyState}
      resizeMode="contain"
      showTapToRefresh={false}
    />
  );
}
