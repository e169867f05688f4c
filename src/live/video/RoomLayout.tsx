import type { ReactNode } from 'react';
import { Platform, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

import { Palette } from '../../components/theme/palette';
import { StickTitle } from './StickTitle';
import { useKeyboardVisibility } from './useKeyboardVisibility';

const WIDE = 640;

/** On a tablet that lies on its side, and in a wide window, the panel stands beside the video. */
export function useIsSideBySide(): boolean {
  const { width, height } = useWindowDimensions();
  return width >= WIDE && width > height;
}

const isIos = Platform.OS === 'ios';
const FROM_ITS_FIRST_MOVE = { useWillShow: isIos, useWillHide: isIos };

/** Of the video above its panel; what is written there takes some of it. */
export function useVideoHeight(): number {
  const { width, height } = useWindowDimensions();
  const { visible } = useKeyboardVisibility(FROM_ITS_FIRST_MOVE);
  if (visible) return height / 5;
  // A phone has little height; elsewhere the shape of a film fits.
  return Math.max(height / 3.5, Math.min((width * 9) / 16, height / 2.2));
}

/** The video area beside its panel; in a low window it gives way to the banner. */
export const film = { aspectRatio: 16 / 9, flexShrink: 1 } as const satisfies ViewStyle;

type RoomLayoutProps = {
  title: string;
  isClosed?: boolean;
  /** Else the video has the whole screen. */
  isPortrait?: boolean;
  video: ReactNode;
  banner?: ReactNode;
  /** What there is to do beside the video. */
  children: ReactNode;
};

/** How a room shares out the screen. */
export function RoomLayout(props: RoomLayoutProps) {
  const { title, isClosed, isPortrait = true, video, banner, children } = props;
  const isSideBySide = useIsSideBySide();
  return (
    <View style={styles.fill}>
      {isPortrait && <StickTitle title={title} closed={isClosed} />}
      <View style={[styles.fill, isSideBySide && styles.row]}>
        <View style={(isSideBySide || !isPortrait) && styles.fill}>
          {video}
          {isPortrait && banner}
        </View>
        {/* It stays as it is behind a video on the whole screen. */}
        <View style={[isSideBySide ? styles.panel : styles.fill, !isPortrait && styles.hidden]}>
          {children}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row' },
  panel: { width: '42%', maxWidth: 380, borderLeftWidth: 1, borderLeftColor: Palette.GRAY1 },
  hidden: { display: 'none' },
});
