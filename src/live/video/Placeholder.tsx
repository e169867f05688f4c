/*
 * Fills the parent with a plain ground and puts a picture on it: a fixed one for a host, and the
 * person's own avatar for anybody else.
 */
import { StyleSheet, View } from 'react-native';

import { Image } from '../../components/images/Image';
import { ImageAssets } from '../../components/images/ImageAssets';
import type { AvatarUser } from '../../components/people/avatarLook';
import { AvatarPravik } from '../../components/people/AvatarPravik';
import { Palette } from '../../components/theme/palette';

/**
 * A host's `userData` is required as well, though it is not drawn.
 */
type PlaceholderProps = { isHost?: boolean; userData: AvatarUser };

/** Stands for somebody whose camera is off. */
export const Placeholder = ({ isHost = false, userData }: PlaceholderProps) => (
  <View style={[styles.ground, isHost && styles.dark]}>
    {isHost ? (
      <Image source={ImageAssets.virtualHostNoCamera} resizeMode="contain" style={styles.picture} />
    ) : (
      <AvatarPravik userData={userData} size={60} initialsFontSize={24} />
    )}
  </View>
);

/**
 * `dark` comes after `ground` in the style array, so its background replaces the grey one and the
 * rest stays.
 */
const styles = StyleSheet.create({
  ground: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.GRAY3,
  },
  dark: { backgroundColor: Palette.BLACK2 },
  picture: { width: '100%', height: '100%' },
});
