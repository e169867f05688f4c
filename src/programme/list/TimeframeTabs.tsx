/*
 * Draws the sections of one day as tabs, each page with that section's sessions or a notice that
 * there are none. The tab view gets only a starting index and reports changes; the index is kept
 * here as well so that the arrow in the bar below the tabs can follow. Each change also goes on to
 * the caller's optional callback.
 */
import { useState } from 'react';
import { Platform } from 'react-native';
import { useIsIdle } from '../../app/hooks/useIsIdle';
import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../../components/images/ImageAssets';
import { EmptyView } from '../../components/screen/EmptyView';
import { TabPage, TabView } from '../../components/tabs/TabView';
import { besideColumn } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { ProgramListProps } from './ProgramList';
import { SessionList } from './SessionList';
import { TimeframeInformation } from './TimeframeInformation';

const ARROW = 16;

/** The parts of the day to swipe through. */
export function TimeframeTabs(props: ProgramListProps) {
  const { dailyProgramData: sections, initialSelectedTimeframeIndex = 0, ...list } = props;
  const change = (i: number) => {
    setIndex(i);
    props.onChangeTimeframe?.(i);
  };
  // The tabs share the width between the two side margins equally, and the arrow's left edge lies
  // half its size before the middle of the chosen tab. With a width of 400, no margins and 4 tabs,
  // index 1 gives 1.5 * 400 / 4 - 8 = 142.
  const { width } = useTheme().dimensions;
  // Above the list, as the days are. A phone's tab bar cannot be inset.
  const beside = Platform.OS === 'web' ? besideColumn(width) : 0;
  // The prop counts at mounting only; after that the index moves through tab changes alone.
  const [index, setIndex] = useState(initialSelectedTimeframeIndex);
  const isIdle = useIsIdle();
  return (
    <TabView
      initialItemIndex={initialSelectedTimeframeIndex}
      onChangeTab={({ i }) => change(i)}
      fixedTabBar
      // The chosen part first, then those beside it, for whoever swipes.
      lazyPreloadDistance={isIdle ? 1 : 0}
      TabBarBottomComponent={
        <TimeframeInformation
          arrowLeftMargin={
            beside + ((index + 0.5) * (width - 2 * beside)) / sections.length - ARROW / 2
          }
        />
      }
    >
      {sections.map(({ id, name, data }) => (
        <TabPage key={id} tabLabel={name ?? ''}>
          {data.length ? <SessionList {...list} items={data} /> : <NoSessions />}
        </TabPage>
      ))}
    </TabView>
  );
}

const NoSessions = () => (
  <EmptyView
    imageSource={ImageAssets.happeningNoSessions}
    subtitle={translate('dailyProgramNoSessionsForTimeframe')}
    showTapToRefresh={false}
  />
);
