import { useMemo, useState, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import { useSelector } from 'react-redux';

import { useNetInfo } from '../../app/hooks/useNetInfo';
import { getSocietySettings } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { NotAvailableYet } from '../../components/screen/NotAvailableYet';
import { TabPage, TabView } from '../../components/tabs/TabView';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { DetailItem } from '../../content/queries/detailItem';
import { getInteractivityForItem } from '../../live/getInteractivityForItem';
import { getVirtualSessionById } from '../../live/virtualState';
import { useHasAccess } from '../useHasAccess';
import { ContactLinks } from './ContactLinks';
import {
  hasContactFields,
  infoSectionsOf,
  keyOfTab,
  labelOf,
  linkSectionsOf,
  scheduleOf,
  tabEntriesOf,
  type TabKey,
} from './itemTabs';
import { TabAccessWrapper } from './TabAccessWrapper';
import { InfoTab, ResourcesTab, ScheduleTab } from './tabContents';
import type { ItemPoster } from './useItemPoster';
import { useSessionAudio } from './useSessionAudio';

type ItemTabsProps = { item: DetailItem; poster: ItemPoster; shownRows: number };

/** Whether members can take part: vote, ask, rate, talk, or read along. */
function useIsInteractive(item: DetailItem): boolean {
  const { pravikEnabled } = useSelector(getSocietySettings);
  const { isConnected } = useNetInfo();
  const session = useSelector((state: AppState) => getVirtualSessionById(state, item.id));
  if (!pravikEnabled || !isConnected) return false;
  const { hasVoting, hasQuestions, hasRating, hasEvaluation, hasChat } = getInteractivityForItem({
    interactivity: item.interactivity,
    kind: item.objectType?.target,
  });
  const hasCaptions = !!session?.showCaptions && session.status === 'broadcasting';
  return !!(hasVoting || hasQuestions || hasRating || hasEvaluation || hasChat || hasCaptions);
}

/** What each tab shows; nothing for those without content. */
function useContents({ item, poster, shownRows }: ItemTabsProps): Record<TabKey, ReactNode> {
  const audio = useSessionAudio(item.id);
  const isInteractive = useIsInteractive(item);
  const schedule = useMemo(() => scheduleOf(item), [item]);
  const hasInfo = !!item.infoObj?.text || infoSectionsOf(item).length > 0;
  const hasResources = linkSectionsOf(item).length > 0 || !!poster.url || !!audio.url;
  return {
    INFO: hasInfo && <InfoTab item={item} />,
    SCHEDULE: schedule.length > 0 && <ScheduleTab entries={schedule} shown={shownRows} />,
    INTERACTIVE: isInteractive && <NotAvailableYet />,
    RESOURCES: hasResources && <ResourcesTab item={item} audio={audio} poster={poster} />,
    CONTACT: hasContactFields(item) && (
      <View style={styles.contact}>
        <ContactLinks params={item.params} />
      </View>
    ),
  };
}

/** Contact details are for those who may see the resources. */
const groupOf = (key: TabKey, { objectType }: DetailItem) => {
  const groups = objectType?.params;
  return {
    INFO: groups?.tabInfoRestrictedGroup,
    SCHEDULE: groups?.tabScheduleRestrictedGroup,
    INTERACTIVE: groups?.tabInteractiveRestrictedGroup,
    RESOURCES: groups?.tabResourcesRestrictedGroup,
    CONTACT: groups?.tabResourcesRestrictedGroup,
  }[key];
};

const MIN_HEIGHT = 384;
/** The tabs themselves, and room below the page. */
const AROUND_PAGE = 80;

/** What there is to an object, in the tabs that its type configures. */
export function ItemTabs(props: ItemTabsProps) {
  const { item } = props;
  const { primary } = useTheme().colors;
  const { hasAccessToGroup } = useHasAccess();
  const contents = useContents(props);
  const [active, setActive] = useState(0);
  const [heights, setHeights] = useState<Partial<Record<TabKey, number>>>({});

  const tabs = tabEntriesOf(item).flatMap((entry) => {
    const key = keyOfTab(entry.id, item.objectType);
    return key && contents[key] ? { key, label: labelOf(key, entry) } : [];
  });
  const pageOf = (key: TabKey) => (
    <TabAccessWrapper hasAccess={hasAccessToGroup(groupOf(key, item))}>
      {contents[key]}
    </TabAccessWrapper>
  );
  const isTabbed = tabs.filter(({ key }) => key !== 'CONTACT').length > 1;
  if (!isTabbed) return tabs.map(({ key }) => <View key={key}>{pageOf(key)}</View>);

  const measure =
    (key: TabKey) =>
    ({ nativeEvent }: LayoutChangeEvent) =>
      setHeights((known) => ({ ...known, [key]: nativeEvent.layout.height + AROUND_PAGE }));
  const shown = tabs[Math.min(active, tabs.length - 1)].key;
  return (
    <TabView
      fixedTabBar={tabs.length < 4}
      backgroundColor={Palette.WHITE}
      selectedColor={primary}
      lazyPreloadDistance={2}
      onChangeTab={({ i }) => setActive(i)}
      customTabsStyle={styles.bar}
      style={{ height: Math.max(MIN_HEIGHT, heights[shown] ?? 0) }}
    >
      {tabs.map(({ key, label }) => (
        <TabPage key={key} tabLabel={label}>
          <View onLayout={measure(key)}>{pageOf(key)}</View>
        </TabPage>
      ))}
    </TabView>
  );
}

const styles = StyleSheet.create({
  bar: { borderBottomWidth: 1, borderBottomColor: Palette.LIGHTGRAY3 },
  contact: { padding: spacing.l },
});
