/*
 * Arranges the prepared contents in the order and under the labels that the item's type
 * configures. Entries without a known key or without content drop out first, then the rest is
 * shown either as tabs or simply one below the other. A tab view needs a fixed height inside a
 * scrolling page, so the pages report their heights and the shown one sets it.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { useIsIdle } from '../../app/hooks/useIsIdle';
import { useChosenTab } from '../../components/tabs/tabPages';
import { TabPage, TabView } from '../../components/tabs/TabView';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { useHasAccess } from '../../components/useHasAccess';
import type { DetailItem } from '../../content/queries/detailItem';
import { keyOfTab, lockOfTab, tabEntriesOf, type TabKey } from '../../content/queries/detailTabs';
import { labelOf } from './itemTabs';
import { TabAccessWrapper } from './TabAccessWrapper';

/** Nothing for a tab without content. */
export type TabContents = Record<TabKey, ReactNode>;

const MIN_HEIGHT = 384;
/** The tabs themselves, and room below the page. */
const AROUND_PAGE = 80;

type TabbedContentsProps = { item: DetailItem; contents: TabContents };

/** What there is to an object, in the tabs that its type configures. */
export function TabbedContents({ item, contents }: TabbedContentsProps) {
  const { primary } = useTheme().colors;
  const { hasAccessToGroup } = useHasAccess();
  const isIdle = useIsIdle();
  const [heights, setHeights] = useState<Partial<Record<TabKey, number>>>({});

  // Returning an empty array makes `flatMap` drop the entry, so indexes into `tabs` count just the
  // tabs that are shown.
  const tabs = tabEntriesOf(item).flatMap((entry) => {
    const key = keyOfTab(entry.id, item.objectType);
    return key && contents[key] ? { key, label: labelOf(key, entry) } : [];
  });
  // A locked tab keeps its place and label; the lock replaces its content, not the tab.
  const pageOf = (key: TabKey) => (
    <TabAccessWrapper hasAccess={hasAccessToGroup(lockOfTab(key, item.objectType))}>
      {contents[key]}
    </TabAccessWrapper>
  );
  const [active, setActive] = useChosenTab(tabs);
  // Contact details don't count: Info with Contact leaves one and is stacked, Info with Schedule
  // and Contact leaves two and gets tabs.
  const isTabbed = tabs.filter(({ key }) => key !== 'CONTACT').length > 1;
  if (!isTabbed) return tabs.map(({ key }) => <View key={key}>{pageOf(key)}</View>);

  // Heights are merged by key, since pages are laid out at different times. A page of 500 gives
  // 580; one of 200 gives 280, which the minimum raises to 384. A page not measured yet gets the
  // minimum too.
  const measure =
    (key: TabKey) =>
    ({ nativeEvent }: LayoutChangeEvent) =>
      setHeights((known) => ({ ...known, [key]: nativeEvent.layout.height + AROUND_PAGE }));
  const shown = tabs[active].key;
  return (
    <View style={{ height: Math.max(MIN_HEIGHT, heights[shown] ?? 0) }}>
      <TabView
        fixedTabBar={tabs.length < 4}
        backgroundColor={Palette.WHITE}
        selectedColor={primary}
        lazyPreloadDistance={isIdle ? 2 : 0}
        onChangeTab={({ i }) => setActive(i)}
        customTabsStyle={styles.bar}
      >
        {tabs.map(({ key, label }) => (
          <TabPage key={key} tabLabel={label}>
            <View onLayout={measure(key)}>{pageOf(key)}</View>
          </TabPage>
        ))}
      </TabView>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { borderBottomWidth: 1, borderBottomColor: Palette.LIGHTGRAY3 },
});
