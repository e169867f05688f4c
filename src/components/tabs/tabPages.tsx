import {
  Children,
  createContext,
  isValidElement,
  useContext,
  useState,
  type ReactElement,
  type ReactNode,
} from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { device } from '../../platform/device/device';
import { fixedSize, getTextScale } from '../../platform/screen/textSize';
import { isDark, isLostOn } from '../theme/colorMath';
import { getReadableColor } from '../theme/colors';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

export type TabViewProps = {
  /** Each page carries its tab's text in `tabLabel`; empty entries are not counted. */
  children?: ReactNode;
  initialItemIndex?: number;
  backgroundColor?: string;
  selectedColor?: string;
  /** Tabs share the width, however many there are. */
  fixedTabBar?: boolean;
  /** How far the pages spread in wide windows, as for headers. */
  contentWidth?: 'text' | 'grid';
  TabBarBottomComponent?: ReactNode;
  /** Stands at the right of the tabs. */
  TabBarEndComponent?: ReactNode;
  onChangeTab?: (change: { i: number; from: number }) => void;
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

/** Whether the tab that holds a component is the one that shows. */
export const ChosenTab = createContext(true);
export const useIsChosenTab = () => useContext(ChosenTab);

export type Tab = { key: string; title: string; page: ReactElement };

export function tabsOf(children: ReactNode): Tab[] {
  const pages = Children.toArray(children).filter(isValidElement<{ tabLabel?: string }>);
  return pages.map((page) => ({
    key: String(page.key),
    title: page.props.tabLabel ?? '',
    page,
  }));
}

type Chosen = { index: number; key?: string };

/** The chosen tab's place. It stays chosen when others come or go before it. */
export function useChosenTab(tabs: { key: string }[], initialIndex = 0) {
  const chosenAt = (at: number): Chosen => ({ index: at, key: tabs[at]?.key });
  const [chosen, setChosen] = useState<Chosen>(() => chosenAt(initialIndex));
  const place = tabs.findIndex(({ key }) => key === chosen.key);
  const index = place < 0 ? Math.max(0, Math.min(chosen.index, tabs.length - 1)) : place;
  const key = tabs[index]?.key;
  // The first one to open may still be to come.
  const isThere = chosen.key !== undefined || chosen.index < tabs.length;
  if (key && isThere && (key !== chosen.key || index !== chosen.index)) setChosen({ index, key });
  return [index, (next: number) => setChosen(chosenAt(next))] as const;
}

/** On two lines; a whole sentence would push the other tabs away. */
const WIDEST_NAME = 240;

/** How a bar of `count` tabs looks. */
export function useTabBarLook(props: TabViewProps, count: number) {
  const { backgroundColor = Palette.LIGHTGRAY1, fixedTabBar, selectedColor } = props;
  const { contrast } = useTheme().colors;
  const color = selectedColor || contrast;
  const active = getReadableColor(color, backgroundColor);
  const sharesWidth = fixedTabBar || (count <= 2 && !device.isTablet);
  return {
    backgroundColor,
    underline: isLostOn(backgroundColor, color) ? active : color,
    active,
    inactive: isDark(backgroundColor) ? Palette.GRAY1 : Palette.BLACK_60,
    sharesWidth,
    // Large words would be cut off in their share of the width.
    label: {
      fontSize: fixedSize(14 * Math.min(getTextScale(), sharesWidth ? 1.3 : Infinity)),
      maxWidth: WIDEST_NAME,
    },
  };
}

/** The tabs, and what stands beside them. */
export function TabBarRow({ options, children }: { options: TabViewProps; children: ReactNode }) {
  const { backgroundColor = Palette.LIGHTGRAY1, TabBarEndComponent: end } = options;
  if (!end) return children;
  return (
    <View style={[styles.row, { backgroundColor }]}>
      <View style={styles.tabs}>{children}</View>
      <View style={styles.end}>{end}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center' },
  tabs: { flex: 1 },
  end: { paddingHorizontal: spacing.m },
});
