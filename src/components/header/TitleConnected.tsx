import { ActivityIndicator, Platform, StyleSheet, Text, View } from 'react-native';
import { truncate } from '../../app/texts/truncate';
import { device } from '../../platform/device/device';
import { FONT_FAMILY_CABIN } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';

type TitleConnectedProps = {
  tintColor: string;
  title?: string;
  navigationTitle?: string;
  isRefreshing: boolean;
};

/** The title of a header, with a spinner while the screen refreshes. */
export function TitleConnected(props: TitleConnectedProps) {
  const { tintColor, title, navigationTitle = '', isRefreshing } = props;
  const { width } = useTheme().dimensions;
  const limit = device.isTablet ? Math.floor(width / 13) : 20;
  const whole = title || navigationTitle;
  // Browsers shorten it where the icons begin. Phones don't tell a title how much room it has.
  const text = Platform.OS === 'web' ? whole : truncate({ input: whole, maxLength: limit });
  const heading = (
    <Text
      {...(text && HEADING)}
      // Screen readers have room for all of it.
      aria-label={text === whole ? undefined : whole}
      numberOfLines={1}
      style={[styles.title, { color: tintColor }]}
    >
      {text}
    </Text>
  );
  if (!isRefreshing) return heading;
  return (
    <View style={styles.row}>
      {heading}
      <ActivityIndicator color={tintColor} accessibilityLabel="Loading" />
    </View>
  );
}

const HEADING = { role: 'heading', 'aria-level': 1 } as const;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: Platform.OS === 'ios' ? 'center' : 'flex-start',
    gap: 6,
    flexShrink: 1,
  },
  title: { fontFamily: FONT_FAMILY_CABIN, fontSize: 20, flexShrink: 1 },
});
