import type { ViewProps } from 'react-native';
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';

/**
 * A screen below its header. Where nothing else stands below it, its content ends above the
 * system's bar or the phone's rounded edge: the provider measures what of them lies on the screen.
 */
export const ScreenBox = (props: ViewProps) => (
  <SafeAreaProvider>
    <SafeAreaView edges={['bottom']} {...props} />
  </SafeAreaProvider>
);
