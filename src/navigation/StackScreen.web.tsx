import { NavigationProvider } from '@react-navigation/native';
import type { NativeStackView } from '@react-navigation/native-stack';
import { memo, useContext, type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { readableColumn } from '../components/theme/layout';
import { CONTENT } from './useMovement.web';
import { WayBack } from './WayBack';

type Descriptor = ComponentProps<typeof NativeStackView>['descriptors'][string];

/** What the navigator's types leave out: its phones place the three areas by themselves. */
type Options = Descriptor['options'] & {
  headerLeftContainerStyle?: ViewStyle;
  headerTitleContainerStyle?: ViewStyle;
  headerRightContainerStyle?: ViewStyle;
  /** In wide windows the three stand above the screen's content. */
  headerColumnStyle?: ViewStyle;
};

/**
 * A screen below its header. The library's own for browsers measures itself and holds a dozen
 * animated boxes: half of what a small screen costs.
 */
export const StackScreen = memo(function StackScreen({ descriptor }: { descriptor: Descriptor }) {
  const { options, route, navigation, render } = descriptor;
  return (
    <>
      {options.headerShown !== false && (
        <NavigationProvider route={route} navigation={navigation}>
          {/* The screen's own way back comes with its code. */}
          <Header {...options}>{!options.headerLeft && <WayBack navigation={navigation} />}</Header>
        </NavigationProvider>
      )}
      <View key="content" {...CONTENT} style={[styles.content, options.contentStyle]}>
        {render()}
      </View>
    </>
  );
});

/** Ours need none of what the library tells them. */
type Area = () => ReactNode;

function Header({ children, ...options }: Options & { children: ReactNode }) {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0;
  const draw = (area: unknown) => (typeof area === 'function' ? (area as Area)() : null);
  const left = draw(options.headerLeft);
  const title = draw(options.headerTitle);
  const right = draw(options.headerRight);
  return (
    <View style={[styles.header, { height: HEIGHT + top, paddingTop: top }, options.headerStyle]}>
      <View style={[styles.column, options.headerColumnStyle]}>
        {left ? (
          <View style={[styles.side, options.headerLeftContainerStyle]}>{left}</View>
        ) : (
          children
        )}
        {title && (
          <View key="title" style={[styles.title, options.headerTitleContainerStyle]}>
            {title}
          </View>
        )}
        {right && (
          <View style={[styles.side, styles.right, options.headerRightContainerStyle]}>
            {right}
          </View>
        )}
      </View>
    </View>
  );
}

const HEIGHT = 64;

const styles = StyleSheet.create({
  content: { flexGrow: 1, flexShrink: 1, flexBasis: 0 },
  header: { zIndex: 1 },
  column: { ...readableColumn, flex: 1, flexDirection: 'row', alignItems: 'stretch' },
  side: { flexDirection: 'row', alignItems: 'center' },
  title: { justifyContent: 'center' },
  right: { flexGrow: 1, justifyContent: 'flex-end' },
});
