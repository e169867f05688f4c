import { StyleSheet } from 'react-native';

import { Image } from '../../components/images/Image';
import { ImageAssets } from '../../components/images/ImageAssets';
import { Palette } from '../../components/theme/palette';
import { VideoLayer } from './VideoLayer';

/** Stands where the presenter would be seen. */
export const NoPresenterPlaceholder = ({ visible = true }: { visible?: boolean }) => (
  <VideoLayer visible={visible} isPicture style={styles.ground}>
    <Image source={ImageAssets.noBroadcasting} resizeMode="contain" style={styles.picture} />
  </VideoLayer>
);

const styles = StyleSheet.create({
  ground: { backgroundColor: Palette.BLACK_87 },
  picture: { width: '100%', height: '100%' },
});
