/*
 * Shows a session's recordings with a switch between them, a banner and, where allowed, a chat.
 * The route's parameters supply the item and the two recording addresses. Which recording is in
 * front is state of this screen, because both the video area and the switch in the panel bar read
 * and change it. Samples for analytics run alongside for as long as the screen is mounted.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { Container } from '../../components/screen/Container';
import { getInteractivityForItem } from '../../content/queries/getInteractivityForItem';
import { Chat } from '../broadcast/Chat';
import { ContentSwitch } from '../video/ContentSwitch';
import { PanelBar } from '../video/PanelBar';
import { RoomLayout } from '../video/RoomLayout';
import { useMinuteSamples } from '../video/useMinuteSamples';
import { VirtualBanner } from '../video/VirtualBanner';
import { getVirtualSessionById } from '../virtualState';
import { RecordedVideos } from './RecordedVideos';

/**
 * The effect does nothing on mount but return its cleanup, so the stop sample is sent on unmount,
 * or for the former item when itemId changes.
 */
function useSamples(itemId: string) {
  useMinuteSamples('viewRecording', itemId);
  useEffect(() => () => void AnalyticsService.addSample('stopViewRecording', itemId), [itemId]);
}

/** A moderator's choice counts before the event's content. */
function useHasChat(itemId: string, item?: object) {
  const session = useSelector((state: AppState) => getVirtualSessionById(state, itemId));
  // Only a null or undefined showChat falls through to the content: false hides the chat even
  // where the content has one, and true shows it where the content has none.
  return session?.showChat ?? getInteractivityForItem(item ?? {}).hasChat;
}

/** What was recorded of a session, with what members say about it. */
export function ViewRecordingScreen() {
  const params = useRouteParams<'ViewRecording'>();
  const { itemId = '', itemTitle, onDemandLink: camera, onDemandLinkScreen: slides } = params;
  const title = itemTitle ?? '';
  // Slides are the first choice; with a camera recording alone, RecordedVideos puts that in front
  // without changing this state.
  const [slidesInFront, setSlidesInFront] = useState(true);
  const hasChat = useHasChat(itemId, params.item);
  useSamples(itemId);
  useNavigationScreenOptions({
    title: translate('virtualRoomViewRecordingScreenTitle'),
    useDefaultHeaderLeft: true,
    contentWidth: 'window',
  });

  return (
    <Container>
      <RoomLayout
        title={title}
        video={
          <RecordedVideos
            {...{ itemId, camera, slides, slidesInFront }}
            onSwitch={setSlidesInFront}
          />
        }
        banner={<VirtualBanner params={params.sessionParams} sessionTitle={title} />}
      >
        <PanelBar title={hasChat ? translate('virtualRoomViewRecordingChatTabTitle') : undefined}>
          <ContentSwitch slidesInFront={slidesInFront} onSwitch={setSlidesInFront} />
        </PanelBar>
        <View style={styles.chat}>
          {hasChat && (
            <Chat
              itemId={itemId}
              title={title}
              fallbackConversation={{ roomId: itemId, title }}
              hideHeader
            />
          )}
        </View>
      </RoomLayout>
    </Container>
  );
}

/**
 * The chat takes the height that the panel bar leaves over.
 */
const styles = StyleSheet.create({ chat: { flex: 1 } });
