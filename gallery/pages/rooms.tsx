/*
 * Shows the parts of a live room in the states where there is no picture: cameras that are off,
 * nobody presenting, no slides. Two made-up participants feed the video tiles, and the
 * placeholders stand in boxes of fixed height. Nothing here keeps state, and presses on tiles are
 * ignored.
 */
import { StyleSheet, View } from 'react-native';
import { NoPresenterPlaceholder } from '../../src/live/video/NoPresenterPlaceholder';
import { NoSlidesPlaceholder } from '../../src/live/video/NoSlidesPlaceholder';
import { PanelBar } from '../../src/live/video/PanelBar';
import { SlidesContent } from '../../src/live/video/SlidesContent';
import { StickTitle } from '../../src/live/video/StickTitle';
import { VideoContent } from '../../src/live/video/VideoContent';
import type { Examples } from '../examples';
import { samplePicture } from '../samplePicture';

const ada = {
  id: 1,
  UserId: 7,
  VirtualEventSessionId: 1,
  User: { firstName: 'Ada', lastName: 'Okafor', color: '#7b4b94' },
  role: 'roundTableParticipant',
  isMicrophoneOn: true,
};
/**
 * The spread is shallow, so User is replaced as a whole and has to repeat each of its fields.
 * UserId, session and role stay those of ada. The long name tests a tile of half width.
 */
const maximilian = {
  ...ada,
  id: 2,
  User: { firstName: 'Maximilian', lastName: 'Featherstonehaugh', color: '#0f6f73' },
  isMicrophoneOn: false,
};
/**
 * Two tiles of 50% fill a row and the third wraps onto the next. Without "as const" the width
 * would widen from the literal '50%' to any string.
 */
const tile = { width: '50%', height: 92, smallControls: true } as const;
const nothing = () => undefined;

/**
 * The tile marked isYou and the host's tile get no onVideoPress, unlike the two tiles of other
 * participants.
 */
export const rooms: Examples = {
  'Titles of a room': () => (
    <View>
      <StickTitle title="Salt marshes" />
      <StickTitle title="Salt marshes" closed />
    </View>
  ),
  'Cameras that are off': () => (
    <View style={styles.tiles}>
      <VideoContent user={ada} {...tile} onVideoPress={nothing} />
      <VideoContent user={maximilian} {...tile} onVideoPress={nothing} />
      <VideoContent user={ada} isYou {...tile} />
    </View>
  ),
  'A host whose camera is off': () => (
    <View style={styles.area}>
      <VideoContent user={ada} isHost hostFullNameSuffix="Host" />
    </View>
  ),
  'Nobody broadcasts': () => (
    <View style={styles.area}>
      <NoPresenterPlaceholder />
    </View>
  ),
  'No slides': () => (
    <View style={styles.area}>
      <NoSlidesPlaceholder placeholderUrl={samplePicture('#a8c5d6', '#3f6f5b').uri} />
    </View>
  ),
  'No slides in half of the area': () => (
    <View style={styles.area}>
      <SlidesContent width="50%" defaultPlaceholderCover={null} />
    </View>
  ),
  'Title of a panel': () => <PanelBar title="PARTICIPANTS" />,
};

/**
 * Placeholders get a height of 220 from their parent, so a child sized relative to it has
 * something to measure against.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap' },
  area: { height: 220 },
});
