/*
 * Draws one participant's tile: the camera picture or a placeholder, with a caption over it for
 * microphone and name. `VideoContent` settles size, layer order and whether the tile can be
 * pressed, then hands its props on to both halves. `Camera` picks between placeholder, own camera
 * and remote stream, while `Caption` decides whether icon and name show.
 */
import { memo } from 'react';
import { Platform, StyleSheet, View, type DimensionValue } from 'react-native';

import { truncate } from '../../app/texts/truncate';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { fullNameOf } from '../../components/people/avatarLook';
import { SmallText } from '../../components/text/texts';
import { radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { LocalVideo, RemoteVideo } from '../../platform/video/VideoViews';
import { createCameraAgoraRemoteUid } from '../videoStreamIds';
import type { VirtualEventUser } from '../virtualTypes';
import { Placeholder } from './Placeholder';

type VideoContentProps = {
  user: VirtualEventUser;
  /** The signed-in user's own camera. */
  isYou?: boolean;
  isHost?: boolean;
  /** In front of the other layers of the video area. */
  visible?: boolean;
  showBottomName?: boolean;
  onVideoPress?: (userId: number) => void;
  onVideoPressDisabled?: boolean;
  hostFullNameSuffix?: string;
  /** Without a size it is a layer of the video area, and fills it. */
  height?: DimensionValue;
  width?: DimensionValue;
  /** For tiles of a grid. */
  smallControls?: boolean;
  smallControlsFullNameMaxLength?: number;
  channelId?: string;
  zOrderMediaOverlay?: boolean;
};

/**
 * The signed-in user reads a fixed text in place of the name, even as host, so the suffix is added
 * for other hosts alone. A host "Ann Lee" with the suffix "Host" becomes "Ann Lee (Host)".
 */
function nameOf({ user, isYou, isHost, hostFullNameSuffix }: VideoContentProps) {
  if (isYou) return translate('virtualVideoYourFullNamePlaceholder');
  const name = fullNameOf(user.User ?? {});
  return isHost && hostFullNameSuffix ? `${name} (${hostFullNameSuffix})` : name;
}

/** One participant's camera. */
export const VideoContent = memo(function VideoContent(props: VideoContentProps) {
  const { user, isHost = false, visible = true, height, width } = props;
  // One measure is enough to make it a tile of its own: with a height of 120 and no width it is
  // 120 high and '100%' wide. Without both it covers the video area.
  const isLayer = height === undefined && width === undefined;
  // A host's tile cannot be pressed, even when a handler is given.
  const isPressable = !!props.onVideoPress && !isHost && !props.onVideoPressDisabled;
  const name = nameOf(props);
  return (
    <Touchable
      disabled={!isPressable}
      role={isPressable ? 'button' : 'none'}
      onPress={() => props.onVideoPress?.(user.UserId)}
      style={[
        styles.tile,
        isLayer ? StyleSheet.absoluteFill : { height: height ?? '100%', width: width ?? '100%' },
        { zIndex: visible ? 1 : 0 },
      ]}
    >
      {(visible || Platform.OS !== 'android') && <Camera {...props} />}
      <Caption {...props} name={name} />
    </Touchable>
  );
});

/**
 * Not mounted while the tile is hidden on Android, where a video would show through the layer in
 * front. The caption stays mounted there.
 */
function Camera(props: VideoContentProps) {
  const { user, isYou, isHost, channelId, zOrderMediaOverlay = true } = props;
  // Either flag is enough for a picture; the placeholder needs both to be off.
  if (!user.isVideoOn && !user.hasVideoActive) {
    return <Placeholder isHost={isHost} userData={user.User ?? {}} />;
  }
  const view = {
    channelId,
    zOrderMediaOverlay,
    renderMode: 'fit',
    style: StyleSheet.absoluteFill,
  } as const;
  // The own picture comes straight from the device and so takes no stream number.
  if (isYou) return <LocalVideo {...view} />;
  return <RemoteVideo {...view} uid={createCameraAgoraRemoteUid(user)} />;
}

function Caption(props: VideoContentProps & { name: string }) {
  const { user, name, smallControls, showBottomName = true } = props;
  // Counts for small controls alone. Elsewhere the name is passed on whole, and `numberOfLines`
  // keeps it to one line.
  const maxLength = props.smallControlsFullNameMaxLength ?? 15;
  const edge = smallControls ? 2 : spacing.s;
  const hasName = showBottomName && !!name;
  // An active video has no microphone icon, so without a name the caption would be an empty dark
  // box.
  if (user.hasVideoActive && !hasName) return null;
  return (
    <View style={[styles.caption, { left: edge, bottom: edge }]}>
      {!user.hasVideoActive && (
        <Icon
          name={user.isMicrophoneOn ? 'microphone' : 'microphone-off'}
          type="material-community"
          size={smallControls ? 16 : 24}
          color={Palette.WHITE}
          accessibilityLabel={user.isMicrophoneOn ? 'Microphone on' : 'Microphone off'}
        />
      )}
      {hasName && (
        <SmallText
          text={smallControls ? truncate({ input: name, maxLength }) : name}
          numberOfLines={1}
          style={[styles.name, !smallControls && textStyles.smallTextSemibold, styles.white]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { backgroundColor: Palette.BLACK2, overflow: 'hidden' },
  caption: {
    position: 'absolute',
    zIndex: 1,
    maxWidth: '96%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.xs,
    paddingVertical: 2,
    borderRadius: radii.s,
    backgroundColor: Palette.BLACK_54,
  },
  name: { flexShrink: 1 },
  white: { color: Palette.WHITE },
});
