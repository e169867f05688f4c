/*
 * Fills the room with the other side of the call: its video, an avatar while that video is muted,
 * or a short text while nobody else is in the channel. Each remote uid has a video view of its
 * own, and `activeUid` decides which one fills the ground. The name lies over all of this because
 * it is drawn last.
 */
import { StyleSheet, View } from 'react-native';

import { getUserFullNameWithTitle } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { Icon } from '../../components/icons/Icon';
import { AvatarPravik } from '../../components/people/AvatarPravik';
import type { AvatarUser } from '../../components/people/avatarLook';
import { LargeText, MediumText } from '../../components/text/texts';
import { radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { RemoteVideo } from '../../platform/video/VideoViews';
import type { CallState } from './callStreams';

/**
 * Comes from the caller and not from the channel, so the name can be shown before the partner has
 * joined.
 */
export type PartnerData = AvatarUser & { title?: string | null };
type PartnerProps = CallState & { partner: PartnerData; channelId: string };

/** The other one, who fills the screen. */
export function Partner(props: PartnerProps) {
  // While `isDark` holds, even the active video is parked, which leaves the ground to the avatar.
  // With uids 7 and 9 and 9 active, 9 fills the ground and 7 is parked; once dark, both are
  // parked.
  const { partner, channelId, remoteUserUids, activeUid, remoteUserMutedVideo: isDark } = props;
  return (
    <View style={[styles.ground, remoteUserUids.length > 0 && styles.black]}>
      {remoteUserUids.length === 0 && (
        <LargeText text={translate('virtualRoomEmpty')} style={styles.empty} />
      )}
      {remoteUserUids.map((uid) => (
        <RemoteVideo
          key={uid}
          uid={uid}
          channelId={channelId}
          renderMode="fit"
          // The others go on, for one may come to the front.
          style={uid === activeUid && !isDark ? StyleSheet.absoluteFill : styles.parked}
        />
      ))}
      {isDark && (
        <View style={styles.dark}>
          <AvatarPravik userData={partner} size={120} initialsFontSize={36} />
        </View>
      )}
      <View style={styles.label}>
        {remoteUserUids.length > 0 && (
          <Icon
            name={props.remoteUserMutedAudio ? 'microphone-off' : 'microphone'}
            type="material-community"
            color={Palette.WHITE}
            accessibilityLabel={props.remoteUserMutedAudio ? 'Microphone off' : 'Microphone on'}
          />
        )}
        <MediumText
          text={getUserFullNameWithTitle(partner)}
          numberOfLines={1}
          style={[textStyles.mediumTextBold, styles.name]}
        />
      </View>
    </View>
  );
}

/**
 * `parked` keeps a video mounted but 10,000 below the top, out of sight, so bringing it to the
 * front changes its style and does not mount it anew. `ground` centres the text for an empty room;
 * the videos, the avatar's layer and the label are placed absolutely and do not shift it.
 */
const styles = StyleSheet.create({
  ground: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    backgroundColor: Palette.BLACK_54,
  },
  black: { backgroundColor: Palette.BLACK_87 },
  empty: { fontSize: 20, textAlign: 'center', paddingHorizontal: '20%', color: Palette.WHITE },
  parked: { position: 'absolute', top: 10_000, width: 10, height: 10 },
  dark: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: {
    position: 'absolute',
    left: spacing.s,
    bottom: spacing.s,
    maxWidth: '90%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.s,
    paddingVertical: spacing.xs,
    borderRadius: radii.s,
    backgroundColor: Palette.BLACK_54,
  },
  name: { flexShrink: 1, color: Palette.WHITE },
});
