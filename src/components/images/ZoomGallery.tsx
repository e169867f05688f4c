import { useState } from 'react';
import { Modal, Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { fitContainer, Gallery } from 'react-native-zoom-toolkit';
import { translate } from '../../app/texts/TranslationService';
import { Icon } from '../icons/Icon';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { Image, type Size } from './Image';
import type { ImageViewerProps } from './ImageViewer';

export default function ZoomGallery({ images, onClose, width = 0, height = 0 }: ImageViewerProps) {
  const window = useWindowDimensions();
  const box = { width: width || window.width, height: height || window.height };
  return (
    <Modal
      visible
      transparent
      animationType="fade"
      statusBarTranslucent
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={onClose}
    >
      <SafeAreaProvider>
        <GestureHandlerRootView style={styles.screen}>
          <View style={box}>
            <Gallery
              data={images}
              keyExtractor={({ url }, index) => `${index} ${url}`}
              renderItem={({ url }) => <Picture url={url} box={box} />}
              onVerticalPull={({ released, translateY }) => {
                'worklet';
                if (released && translateY > PULL_TO_CLOSE) scheduleOnRN(onClose);
              }}
            />
          </View>
          <CloseButton onPress={onClose} />
        </GestureHandlerRootView>
      </SafeAreaProvider>
    </Modal>
  );
}

function Picture({ url, box }: { url: string; box: Size }) {
  const [natural, setNatural] = useState(box);
  const size = fitContainer(natural.width / natural.height, box);
  return (
    <Image
      source={{ uri: url }}
      resizeMode="contain"
      onLoad={({ nativeEvent }) => nativeEvent.width && setNatural(nativeEvent)}
      style={size}
    />
  );
}

function CloseButton({ onPress }: { onPress: () => void }) {
  const { top } = useSafeAreaInsets();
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

const PULL_TO_CLOSE = 80;

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.BLACK,
  },
  close: { position: 'absolute', left: spacing.m },
});
