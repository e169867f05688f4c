/*
 * Lays out chat, questions and attendees as tabs beside a broadcast, with the switch between
 * slides and speaker at the end of the tab bar. Leaving the questions raises a flag that QA
 * receives as forceRefresh, and a timer lowers it again.
 */
import { memo, useState } from 'react';
import { Keyboard } from 'react-native';

import { useTimeout } from '../../app/hooks/useTimeout';
import { TabPage, TabView } from '../../components/tabs/TabView';
import { Palette } from '../../components/theme/palette';
import { QA } from '../questions/QA';
import { ContentSwitch } from '../video/ContentSwitch';
import { PanelBar } from '../video/PanelBar';
import { Chat } from './Chat';
import { VirtualRoomAttendees } from './VirtualRoomAttendees';

type BroadcastTabsProps = {
  itemId: string;
  title: string;
  showChat?: boolean;
  showQA?: boolean;
  showAttendees?: boolean;
  slidesInFront: boolean;
  /**
   * Should keep its identity between renders: memo compares props shallowly, and a new function
   * would render all the tabs again.
   */
  onSwitch: (slidesInFront: boolean) => void;
};

/** What the audience does beside the broadcast; its moderator chooses. */
export const BroadcastTabs = memo(function BroadcastTabs(props: BroadcastTabsProps) {
  const { itemId, title, showChat, showQA, showAttendees, slidesInFront, onSwitch } = props;
  const [hasLeftQuestions, setHasLeftQuestions] = useState(false);
  // Lowered again so that the next leaving is once more a change from false to true.
  useTimeout(() => setHasLeftQuestions(false), hasLeftQuestions ? 5 : null);
  const contentSwitch = <ContentSwitch slidesInFront={slidesInFront} onSwitch={onSwitch} />;
  // Without tabs the switch still needs a bar to stand in.
  if (!showChat && !showQA && !showAttendees) return <PanelBar>{contentSwitch}</PanelBar>;

  const change = ({ from }: { from: number }) => {
    Keyboard.dismiss();
    // Tabs count from 0 and hidden ones take no place: the questions are at 1 behind the chat, and
    // at 0 without it.
    if (showQA && from === (showChat ? 1 : 0)) setHasLeftQuestions(true);
  };
  return (
    <TabView
      fixedTabBar
      backgroundColor={Palette.WHITE}
      lazyPreloadDistance={2}
      onChangeTab={change}
      TabBarEndComponent={contentSwitch}
    >
      {showChat && (
        <TabPage key="chat" tabLabel="CHAT">
          <Chat itemId={itemId} title={title} hideHeader />
        </TabPage>
      )}
      {showQA && (
        <TabPage key="questions" tabLabel="Q&A">
          <QA itemId={itemId} forceRefresh={hasLeftQuestions} />
        </TabPage>
      )}
      {showAttendees && (
        <TabPage key="attendees" tabLabel="ATTENDEES">
          <VirtualRoomAttendees itemId={itemId} />
        </TabPage>
      )}
    </TabView>
  );
});
