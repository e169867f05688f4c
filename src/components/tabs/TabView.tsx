import { Children, isValidElement, memo, useState, type ReactElement, type ReactNode } from 'react';
import {
  Platform,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import {
  TabBar,
  TabView as Pager,
  type NavigationState,
  type SceneRendererProps,
  type TabDescriptor,
} from 'react-native-tab-view';
import { device } from '../../platform/device';
import { isDark } from '../theme/colorMath';
import { getReadableColor } from '../theme/colors';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_CABIN_BOLD } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';

type Page = ReactElement<{ tabLabel?: string }>;

export type TabViewProps = {
  /** Each page carries its tab's text in `tabLabel`; empty entries are not counted. */
  children?: ReactNode;
  initialItemIndex?: number;
  backgroundColor?: string;
  selectedColor?: string;
  /** Tabs share the width, however many there are. */
  fixedTabBar?: boolean;
  TabBarBottomComponent?: ReactNode;
  onChangeTab?: (change: { i: number }) => void;
  customTabsStyle?: StyleProp<ViewStyle>;
  customTabStyle?: StyleProp<ViewStyle>;
  customTabBarUnderlineStyle?: StyleProp<ViewStyle>;
  /** How many pages on each side are drawn ahead; the others when they are first opened. */
  lazyPreloadDistance?: number;
  swipeEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A page of a `TabView` for content that has no `tabLabel` of its own. */
export function TabPage({ children }: { tabLabel: string; children: ReactNode }) {
  return <View style={styles.page}>{children}</View>;
}

const labelOf = (page: Page) => page.props.tabLabel ?? '';

/** Pages to swipe through, with their tabs above. */
export const TabView = memo(function TabView(props: TabViewProps) {
  const { initialItemIndex = 0, onChangeTab, lazyPreloadDistance = 0, swipeEnabled } = props;
  const { width } = useWindowDimensions();
  const pages = Children.toArray(props.children).filter(isValidElement) as Page[];
  const [chosen, setChosen] = useState(initialItemIndex);
  const index = Math.max(0, Math.min(chosen, pages.length - 1));
  const routes = pages.map((page) => ({ key: String(page.key), title: labelOf(page) }));

  const change = (i: number) => {
    setChosen(i);
    onChangeTab?.({ i });
  };
  return (
    <Pager
      navigationState={{ index, routes }}
      onIndexChange={change}
      initialLayout={{ width }}
      lazy
      lazyPreloadDistance={lazyPreloadDistance}
      swipeEnabled={swipeEnabled ?? pages.length > 1}
      renderScene={({ route }) => pages.find(({ key }) => String(key) === route.key)}
      renderTabBar={(bar) => <Tabs {...props} bar={bar} />}
      style={[styles.pager, props.style]}
    />
  );
});

type Tab = { key: string; title: string };
type Bar = SceneRendererProps & {
  navigationState: NavigationState<Tab>;
  options: Record<string, TabDescriptor<Tab>> | undefined;
};

function Tabs(props: TabViewProps & { bar: Bar }) {
  const { bar, backgroundColor = Palette.LIGHTGRAY1, fixedTabBar, selectedColor } = props;
  const { colors } = useTheme();
  const count = bar.navigationState.routes.length;
  const sharesWidth = fixedTabBar || (count <= 2 && !device.isTablet);
  const active = selectedColor || colors.contrast;
  const labels = { ...bar.options };
  for (const { key } of bar.navigationState.routes) {
    labels[key] = { labelStyle: styles.label, ...labels[key] };
  }
  return (
    <>
      <TabBar
        {...bar}
        options={labels}
        scrollEnabled={!sharesWidth}
        activeColor={getReadableColor(active, backgroundColor)}
        inactiveColor={isDark(backgroundColor) ? Palette.GRAY1 : Palette.BLACK_60}
        pressColor={Palette.RIPPLE_COLOR}
        style={[styles.bar, { backgroundColor }, props.customTabsStyle]}
        tabStyle={[styles.tab, !sharesWidth && styles.ownWidth, props.customTabStyle]}
        indicatorStyle={[
          styles.underline,
          { backgroundColor: active },
          props.customTabBarUnderlineStyle,
        ]}
      />
      {props.TabBarBottomComponent}
    </>
  );
}

// A browser would scroll a merely hidden page into view when something on it gets the focus.
const CLIPPED = Platform.select({ web: { overflow: 'clip' } as object as ViewStyle, default: {} });

const styles = StyleSheet.create({
  pager: CLIPPED,
  page: { flex: 1 },
  bar: { boxShadow: 'none', minHeight: TOUCH_TARGET },
  tab: { minHeight: TOUCH_TARGET, paddingVertical: 6 },
  ownWidth: { width: 'auto', paddingHorizontal: spacing.l },
  label: {
    fontSize: 14,
    margin: 0,
    fontWeight: Platform.OS === 'ios' ? undefined : '600',
    fontFamily: Platform.OS === 'ios' ? FONT_FAMILY_CABIN_BOLD : undefined,
  },
  underline: { height: 2 },
});
