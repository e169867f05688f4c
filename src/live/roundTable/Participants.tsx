/*
 * Lays out one video tile for each user it is given, as a wrapping grid in portrait and else as a
 * narrow scrolling column. Before drawing it adjusts the records: the own one takes camera and
 * microphone from the local switches, and the others lose a camera that is on while they are
 * absent from the channel. The order of `users` is kept.
 */
import { useMemo } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { spacing } from '../../components/theme/layout';
import { openProfileFromRoom } from '../../people/profile/openProfileFromRoom';
import { useIsSideBySide } from '../video/RoomLayout';
import { VideoContent } from '../video/VideoContent';
import type { VirtualEventUser } from '../virtualTypes';
import { withoutAbsent } from './tableRules';

type ParticipantsProps = {
  users: VirtualEventUser[];
  itemId: string;
  ownId: number | undefined;
  online: number[];
  /** Else they stand in a column over the video. */
  isPortrait: boolean;
  /** The own tile follows the buttons at once. */
  isOwnVideoOn: boolean;
  isOwnMicrophoneOn: boolean;
};

/**
 * Shared by the column and the tiles in it, so that a tile fills the column's width.
 */
const COLUMN = 140;
/**
 * Replaces the window's width when the room is side by side. It is below 600, so that layout has
 * two columns.
 */
const PANEL = 380;
/**
 * The width reckoned for one letter when a tile's width is turned into the longest name: 380 / 2 -
 * 20 = 170, and 170 / 7 rounds down to 24 letters.
 */
const LETTER = 7;

/** Everybody at the table, beside its host. */
export function Participants(props: ParticipantsProps) {
  const { users, itemId, ownId, online, isPortrait, isOwnVideoOn, isOwnMicrophoneOn } = props;
  const { width } = useWindowDimensions();
  const isSideBySide = useIsSideBySide();
  const panel = isSideBySide ? PANEL : width;
  // A window 390 wide gets two tiles of 50% in a row; one of 800 that isn't side by side gets
  // three.
  const columns = panel > 600 ? 3 : 2;
  // Records are copied where they change, so the caller's list stays as it was.
  const shown = useMemo(
    () =>
      users.map((user) =>
        user.UserId === ownId
          ? { ...user, isVideoOn: isOwnVideoOn, isMicrophoneOn: isOwnMicrophoneOn }
          : withoutAbsent(user, online),
      ),
    [users, ownId, online, isOwnVideoOn, isOwnMicrophoneOn],
  );
  return (
    <ScrollView
      style={!isPortrait && styles.over}
      contentContainerStyle={isPortrait && styles.grid}
    >
      {shown.map((user) => (
        <View
          key={user.id}
          style={[styles.tile, { width: isPortrait ? `${100 / columns}%` : COLUMN }]}
        >
          <VideoContent
            user={user}
            width="100%"
            height="100%"
            isYou={user.UserId === ownId}
            channelId={itemId}
            onVideoPress={(userId) => openProfileFromRoom(userId, ownId)}
            onVideoPressDisabled={!isPortrait}
            smallControls
            smallControlsFullNameMaxLength={
              isPortrait ? Math.floor((panel / columns - 20) / LETTER) : 15
            }
            zOrderMediaOverlay={!isPortrait}
          />
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * `aspectRatio` is width by height, so a tile 140 wide is about 78 high.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  tile: { aspectRatio: 1 / 0.56, padding: 2 },
  over: {
    position: 'absolute',
    zIndex: 3,
    top: spacing.xxl,
    right: spacing.xxl,
    width: COLUMN,
    maxHeight: '85%',
  },
});
