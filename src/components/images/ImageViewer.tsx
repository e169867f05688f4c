/*
 * Lays pictures over the whole app in a window of their own, with a button to close it. The caller
 * owns the visibility: the button and the window's own close request both just call `onClose`, and
 * the window goes once `visible` is false. The button stands beside the lazy gallery, not in it,
 * so one can leave while that still loads.
 */
import { ActivityIndicator, Platform, StyleSheet, View } from 'react-native';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { translate } from '../../app/texts/TranslationService';
import { OverlayWindow } from '../../platform/dialogs/OverlayWindow';
import { Icon } from '../icons/Icon';
import { later } from '../later';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

export type ImageViewerProps = {
  images: { url: string }[];
  visible: boolean;
  onClose: () => void;
  /** 0: as large as the screen. */
  width?: number;
  height?: number;
};

const ZoomGallery = later<ImageViewerProps>(async () => (await import('./ZoomGallery')).default, {
  meanwhile: () => (
    <View style={[StyleSheet.absoluteFill, styles.waiting]}>
      <ActivityIndicator color={Palette.WHITE} accessibilityLabel="Loading" />
    </View>
  ),
  isOptional: true,
});

/**
 * Pictures on the whole screen, to zoom and swipe. Lazy: nothing of it loads before it is opened.
 */
export function ImageViewer(props: ImageViewerProps) {
  // Taken out of the tree, not hidden: zoom and position are forgotten, and the next opening
  // starts afresh.
  if (!props.visible) return null;
  return (
    <OverlayWindow label="Pictures" onRequestClose={props.onClose}>
      <SafeAreaProvider>
        <ZoomGallery {...props} />
        <CloseButton onPress={props.onClose} />
      </SafeAreaProvider>
    </OverlayWindow>
  );
}

/**
 * A component of its own because the insets are read from the `SafeAreaProvider`, which
 * `ImageViewer` renders and so can't read itself.
 */
function CloseButton({ onPress }: { onPress: () => void }) {
  const { top } = useSafeAreaInsets();
  // On iOS at least 14 is kept free above the button: an inset of 0 counts as 14, one of 47 stays
  // 47. Elsewhere the inset is taken as it is.
  return (
    <Icon
      name="close"
      color={Palette.WHITE}
      onPress={onPress}
      hitSlopDefault
      accessibilityLabel={translate('externalFieldDisabledCloseButton')}
      style={[styles.close, { top: Math.max(top, Platform.OS === 'ios' ? 14 : 0) + spacing.l }]}
    />
  );
}

const styles = StyleSheet.create({
  waiting: { justifyContent: 'center', backgroundColor: Palette.BLACK },
  close: { position: 'absolute', left: spacing.m },
});
