/*
 * Puts the picture for a missing broadcast into a `VideoLayer`, which is told whether it is
 * visible, and it is so unless the caller says otherwise.
 */
import { StyleSheet } from 'react-native';

import { Image } from '../../components/images/Image';
import { ImageAssets } from '../../components/images/ImageAssets';
import { VideoLayer } from './VideoLayer';

/** Stands where the presenter would be seen. */
export const NoPresenterPlaceholder = ({ visible = true }: { visible?: boolean }) => (
  <VideoLayer visible={visible} isPicture>
    <Image source={ImageAssets.noBroadcasting} resizeMode="contain" style={styles.picture} />
  </VideoLayer>
);

/**
 * The picture gets the whole layer, and `contain` fits it in uncropped.
 */
const styles = StyleSheet.create({
  picture: { width: '100%', height: '100%' },
});
