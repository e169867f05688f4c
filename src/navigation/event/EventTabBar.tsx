/*
 * Draws the bar below the event's screens. It pairs the navigator's routes with the configured
 * tabs by position and gives each pair that has an icon a TabButton. Presses go through one shared
 * handler from usePressTab, which receives the button's index and tab.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { TAB_BAR_HEIGHT } from '../../app/constants';
import { getConfiguration } from '../../app/selectors';
import { useLowerBar } from '../../components/screen/lowerEdge';
import { tabList } from '../../components/tabs/tabRoles';
import { CONTENT_WIDTH } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { TabButton } from './TabButton';
import { usePressTab } from './usePressTab';

/** The tabs that the event configures, of the five that there can be. */
export function EventTabBar({ state, descriptors, navigation, insets }: BottomTabBarProps) {
  const { tabBarNav } = useSelector(getConfiguration);
  const press = usePressTab(navigation);
  const onLayout = useLowerBar();
  // The options of the focused screen style the whole bar. They come last in the style array, so
  // they win over the inset's padding too.
  const { tabBarStyle } = descriptors[state.routes[state.index]!.key]!.options;
  return (
    <View style={[styles.bar, { paddingBottom: insets.bottom }, tabBarStyle as object]}>
      <View {...tabList} onLayout={onLayout} style={styles.tabs}>
        {state.routes.map((route, index) => {
          // Route 2 belongs to tabBarNav[2]. A route without an entry or an icon draws nothing,
          // yet the buttons after it keep their own index, which the press handler needs to find
          // the right route.
          const tab = tabBarNav[index];
          if (!tab?.icon) return null;
          return (
            <TabButton
              key={route.key}
              index={index}
              tab={tab}
              isFocused={state.index === index}
              onPress={press}
            />
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    backgroundColor: Palette.LIGHTGRAY1,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Palette.LIGHTGRAY7,
  },
  tabs: {
    flexDirection: 'row',
    alignSelf: 'center',
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    minHeight: TAB_BAR_HEIGHT,
  },
});
