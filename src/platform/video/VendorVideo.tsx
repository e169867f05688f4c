/*
 * Draws one camera's picture with the native library's surface view, in a box that takes the
 * caller's style. A missing `uid` becomes 0, which also selects automatic mirroring; other members
 * are shown unmirrored.
 */
import { View } from 'react-native';
import { RenderModeType, RtcSurfaceView, VideoMirrorModeType } from 'react-native-agora';

import type { RemoteVideoProps } from './videoTypes';

type Props = Omit<RemoteVideoProps, 'uid'> & { uid?: number };

/** One's own camera has no number. */
export function VendorVideo({ uid = 0, renderMode, style, ...props }: Props) {
  // Left out of builds without an account.
  if (!RtcSurfaceView) return <View style={style} />;
  // Read only after the check above: `VideoMirrorModeType` may be missing along with the view, and
  // destructuring it would throw.
  const { VideoMirrorModeDisabled, VideoMirrorModeAuto } = VideoMirrorModeType;
  return (
    <View style={style}>
      <RtcSurfaceView
        canvas={{
          uid,
          renderMode:
            renderMode === 'fit' ? RenderModeType.RenderModeFit : RenderModeType.RenderModeHidden,
          mirrorMode: uid ? VideoMirrorModeDisabled : VideoMirrorModeAuto,
        }}
        zOrderMediaOverlay={props.zOrderMediaOverlay}
        style={{ flex: 1 }}
      />
    </View>
  );
}
