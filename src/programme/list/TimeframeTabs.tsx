import { useEffect, useState } from 'react';
import { whenIdle } from '../../app/hooks/whenIdle';
import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../../components/images/ImageAssets';
import { EmptyView } from '../../components/screen/EmptyView';
import { TabPage, TabView } from '../../components/tabs/TabView';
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
  const { width } = useTheme().dimensions;
  const [index, setIndex] = useState(initialSelectedTimeframeIndex);
  const [isAtRest, setIsAtRest] = useState(false);
  useEffect(() => whenIdle(() => setIsAtRest(true)), []);
  return (
    <TabView
      initialItemIndex={initialSelectedTimeframeIndex}
      onChangeTab={({ i }) => change(i)}
      fixedTabBar
      // The chosen part first, then those beside it, for whoever swipes.
      lazyPreloadDistance={isAtRest ? 1 : 0}
      TabBarBottomComponent={
        <TimeframeInformation
          arrowLeftMargin={((index + 0.5) * width) / sections.length - ARROW / 2}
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
