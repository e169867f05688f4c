/*
 * Draws the member's own picture, or an avatar while the video is muted, in a small box that can
 * be dragged inside `area`. `position` moves the box during a drag without a render, while `place`
 * remembers where the last drag ended. Each move is worked out from `place` plus the distance of
 * the gesture and then held inside the edges.
 */
import { useRef, useState } from 'react';
import { Animated, PanResponder, StyleSheet, useWindowDimensions } from 'react-native';

import { AvatarPravik } from '../../components/people/AvatarPravik';
import type { AvatarUser } from '../../components/people/avatarLook';
import { radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { LocalVideo } from '../../platform/video/VideoViews';

type OwnViewProps = {
  user: AvatarUser;
  channelId: string;
  isVideoMuted: boolean;
  /** Of the area in which it can be moved. */
  area: { width: number; height: number };
};

const WIDEST = 500;

const EDGE: number = spacing.s;

/**
 * Where the room is too small, or negative because the area is not measured yet, the upper bound
 * becomes EDGE and the box stays in its corner.
 */
const within = (value: number, room: number) =>
  Math.min(Math.max(value, EDGE), Math.max(room - EDGE, EDGE));

/** One's own picture, which can be moved out of the way. */
export function OwnView({ user, channelId, isVideoMuted, area }: OwnViewProps) {
  // A window 400 wide gives a box of 104 by 160; one 800 wide counts as 500 and gives 130 by 200.
  const unit = Math.min(useWindowDimensions().width, WIDEST);
  const size = { width: 0.26 * unit, height: 0.4 * unit };
  const place = useRef({ x: EDGE, y: EDGE });
  const [position] = useState(() => new Animated.ValueXY({ x: EDGE, y: EDGE }));
  const movedBy = (dx: number, dy: number) => ({
    x: within(place.current.x + dx, area.width - size.width),
    y: within(place.current.y + dy, area.height - size.height),
  });
  // Made on each render, so the handlers use the present area and size.
  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderMove: (_, { dx, dy }) => position.setValue(movedBy(dx, dy)),
    // `dx` and `dy` count from the start of the touch, so `place` may change only at the end;
    // changing it on each move would add the same distance again and again. The held value is
    // stored, so the next drag starts from where the box is seen.
    onPanResponderEnd: (_, { dx, dy }) => void (place.current = movedBy(dx, dy)),
  });
  return (
    <Animated.View
      {...panHandlers}
      style={[styles.view, size, { transform: position.getTranslateTransform() }]}
    >
      {isVideoMuted ? (
        <AvatarPravik userData={user} size={50} initialsFontSize={26} />
      ) : (
        <LocalVideo
          channelId={channelId}
          renderMode="hidden"
          zOrderMediaOverlay
          style={StyleSheet.absoluteFill}
        />
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  view: {
    position: 'absolute',
    top: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radii.m,
    backgroundColor: Palette.BLACK_87,
  },
});
