import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Palette } from '../../components/theme/palette';
import { StickTitle } from './StickTitle';

const WIDE = 900;

/** On a tablet that lies on its side, and in a browser's window, the panel stands beside the video. */
export function useIsSideBySide(): boolean {
  const { width, height } = useWindowDimensions();
  return width >= WIDE && width > height;
}

type RoomLayoutProps = {
  title: string;
  isClosed?: boolean;
  /** Else the video has the whole screen. */
  isPortrait: boolean;
  /** A `PresenterContainer`. */
  video: ReactNode;
  banner?: ReactNode;
  /** What there is to do beside the video. */
  children: ReactNode;
};

/** How a room shares out the screen. */
export function RoomLayout(props: RoomLayoutProps) {
  const { title, isClosed, isPortrait, video, banner, children } = props;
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
  panel: { width: 380, borderLeftWidth: 1, borderLeftColor: Palette.GRAY1 },
  hidden: { display: 'none' },
});
