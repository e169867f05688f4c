/*
 * Shows one page at a time from a row that the browser itself scrolls and snaps. Tab strip, pages
 * and scrolling all go by the one index from `useChosenTab`. A press on a tab runs `choose`, which
 * scrolls the pages and then calls `change`; a swipe is noticed by `useSnappingPages`, which calls
 * `change` alone, as the pages have moved already.
 */
import { memo, useId, useState, type ReactNode, type RefObject } from 'react';
import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { scrollToChild, snapping, useChildInView, useSnappingPages } from './snappingPages';
import { ChosenTab, TabBarRow, tabsOf, useChosenTab, type TabViewProps } from './tabPages';
import { TabStrip } from './TabStrip';

export { TabPage, type TabViewProps } from './tabPages';

/** Pages to swipe through, with their tabs above. The browser moves them by itself. */
export const TabView = memo(function TabView(props: TabViewProps) {
  const { initialItemIndex = 0, onChangeTab, lazyPreloadDistance = 0 } = props;
  const id = useId();
  const tabs = tabsOf(props.children);
  const [index, setIndex] = useChosenTab(tabs, initialItemIndex);
  const strip = useChildInView(index);
  // Only a missing value falls back to the count of tabs. Without swiping the box hides its
  // overflow, yet `show` can still scroll it, so tabs go on working.
  const swipeEnabled = props.swipeEnabled ?? tabs.length > 1;

  const change = (i: number) => {
    if (strip.current) scrollToChild(strip.current, i, 'smooth');
    setIndex(i);
    onChangeTab?.({ i, from: index });
  };
  // The joined keys make the hook observe the page elements anew when pages come, go or change
  // order.
  const { box, show } = useSnappingPages(index, tabs.map(({ key }) => key).join(), change);
  const choose = (i: number) => {
    if (i === index) return;
    show(i);
    change(i);
  };
  return (
    <View style={[styles.view, props.style]}>
      <TabBarRow options={props}>
        <TabStrip tabs={tabs} index={index} id={id} box={strip} onChoose={choose} options={props} />
      </TabBarRow>
      {props.TabBarBottomComponent}
      <View ref={box as RefObject<never>} style={[styles.pages, !swipeEnabled && styles.still]}>
        {tabs.map(({ key, page }, i) => (
          <Page
            key={key}
            id={`${id}page${i}`}
            aria-labelledby={`${id}tab${i}`}
            isChosen={i === index}
            isNear={Math.abs(i - index) <= lazyPreloadDistance}
          >
            {page}
          </Page>
        ))}
      </View>
    </View>
  );
});

type PageProps = ViewProps & { isChosen: boolean; isNear: boolean; children: ReactNode };

/** Lazy: draws its content once it is near, and keeps it. */
function Page({ isChosen, isNear, children, ...props }: PageProps) {
  // With a distance of 1 and page 2 chosen, pages 1 to 3 are drawn at once.
  const [isOpened, setIsOpened] = useState(isNear);
  // Set while rendering, so the content comes without an empty frame. The check of `isOpened`
  // keeps this from looping.
  if (isNear && !isOpened) setIsOpened(true);
  // Neither the keyboard nor a screen reader gets to the pages beside.
  const beside = { inert: !isChosen, 'aria-hidden': !isChosen };
  // A page of mere text is scrolled with the keyboard, too.
  return (
    <View role="tabpanel" tabIndex={0} {...props} {...beside} style={styles.page}>
      {isOpened && <ChosenTab value={isChosen}>{children}</ChosenTab>}
    </View>
  );
}

const styles = StyleSheet.create({
  view: { flex: 1, overflow: 'hidden' },
  pages: { ...snapping.box, flex: 1 },
  still: { overflowX: 'hidden' } as object as ViewStyle,
  page: { ...snapping.page, overflow: 'hidden' },
});
