/*
 * Shows pages to swipe through below a row of tabs, built on react-native-tab-view. The children
 * become routes, and the chosen index lives in `useChosenTab`, so the pager is controlled: swipes
 * and presses come back through `change`, which stores the index and then tells the caller. `Tabs`
 * draws the library's bar with the look from `useTabBarLook` and with a label of its own.
 */
import { memo } from 'react';
import {
  Platform,
  StyleSheet,
  Text,
  useWindowDimensions,
  type StyleProp,
  type TextStyle,
} from 'react-native';
import {
  TabBar,
  TabView as Pager,
  type NavigationState,
  type SceneRendererProps,
  type TabDescriptor,
} from 'react-native-tab-view';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_CABIN_BOLD } from '../theme/textStyles';
import {
  ChosenTab,
  TabBarRow,
  tabsOf,
  useChosenTab,
  useTabBarLook,
  type Tab,
  type TabViewProps,
} from './tabPages';

export { TabPage, type TabViewProps } from './tabPages';

/** Pages to swipe through, with their tabs above. */
export const TabView = memo(function TabView(props: TabViewProps) {
  const { initialItemIndex = 0, onChangeTab, lazyPreloadDistance = 0, swipeEnabled } = props;
  // Gives the pager a width for its first render, before it has measured itself.
  const { width } = useWindowDimensions();
  const routes = tabsOf(props.children);
  const [index, setIndex] = useChosenTab(routes, initialItemIndex);

  const change = (i: number) => {
    setIndex(i);
    // `index` is still the value of this render although `setIndex` has run, so going from the
    // first page to the third reports `{ i: 2, from: 0 }`.
    onChangeTab?.({ i, from: index });
  };
  // Pages are rendered lazily, and a larger `lazyPreloadDistance` prepares more neighbours. A
  // single page cannot be swiped unless the caller asks for it. Each page learns through
  // `ChosenTab` whether it is the chosen one, compared by key; an index beyond the routes makes
  // none of them chosen.
  return (
    <Pager
      navigationState={{ index, routes }}
      onIndexChange={change}
      initialLayout={{ width }}
      lazy
      lazyPreloadDistance={lazyPreloadDistance}
      swipeEnabled={swipeEnabled ?? routes.length > 1}
      renderScene={({ route }) => (
        <ChosenTab value={route.key === routes[index]?.key}>{route.page}</ChosenTab>
      )}
      renderTabBar={(bar) => <Tabs {...props} bar={bar} />}
      style={props.style}
    />
  );
});

type Bar = SceneRendererProps & {
  navigationState: NavigationState<Tab>;
  options: Record<string, TabDescriptor<Tab>> | undefined;
};

function Tabs(props: TabViewProps & { bar: Bar }) {
  const { bar } = props;
  const { routes } = bar.navigationState;
  const look = useTabBarLook(props, routes.length);
  // Copied because the loop below writes to it, while `bar.options` belongs to the library and may
  // be undefined.
  const labels = { ...bar.options };
  for (const { key } of routes) {
    // The existing entry is spread last, so what it sets for a tab wins over the label and style
    // given here.
    labels[key] = { label: Label, labelStyle: [styles.label, look.label], ...labels[key] };
  }
  // `sharesWidth` decides two things that go together: without it the bar scrolls and the tabs
  // take the width of their own text.
  return (
    <>
      <TabBarRow options={props}>
        <TabBar
          {...bar}
          options={labels}
          scrollEnabled={!look.sharesWidth}
          activeColor={look.active}
          inactiveColor={look.inactive}
          pressColor={Palette.RIPPLE_COLOR}
          style={[styles.bar, { backgroundColor: look.backgroundColor }, props.customTabsStyle]}
          tabStyle={[styles.tab, !look.sharesWidth && styles.ownWidth, props.customTabStyle]}
          indicatorStyle={[
            styles.underline,
            { backgroundColor: look.underline },
            props.customTabBarUnderlineStyle,
          ]}
        />
      </TabBarRow>
      {props.TabBarBottomComponent}
    </>
  );
}

/**
 * The colour is put after `style`, so the active or inactive colour wins over one in the label
 * style. As `Label` turns font scaling off, the font size in `style` must already include the
 * system's scale.
 */
type LabelProps = { labelText?: string; color: string; style?: StyleProp<TextStyle> };

/** The library's own follows the system's text size once more, and has no end. */
const Label = ({ labelText, color, style }: LabelProps) => (
  <Text allowFontScaling={false} numberOfLines={2} style={[style, { color }]}>
    {labelText}
  </Text>
);

/**
 * iOS gets a font family and no weight, the other platforms a weight and no family.
 */
const styles = StyleSheet.create({
  bar: { boxShadow: 'none', minHeight: TOUCH_TARGET },
  tab: { minHeight: TOUCH_TARGET, paddingVertical: 6 },
  ownWidth: { width: 'auto', paddingHorizontal: spacing.l },
  label: {
    margin: 0,
    fontWeight: Platform.OS === 'ios' ? undefined : '600',
    fontFamily: Platform.OS === 'ios' ? FONT_FAMILY_CABIN_BOLD : undefined,
  },
  underline: { height: 2 },
});
