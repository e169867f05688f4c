/*
 * Shows a sound recording as a row with a play button, the time reached, a progress bar and the
 * whole length. The sound hook owns the playback: a press only calls its toggle, and the row is
 * drawn from the status that comes back. The same status drives the usage sample.
 */
import { StyleSheet, View } from 'react-native';
import { msToTime } from '../../app/dates/dates';
import { Icon } from '../icons/Icon';
import { XSmallText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useRecordingSample } from './useRecordingSample';
import { useSound } from './useSound';

type AudioControlsProps = {
  /**
   * Also the key of the player: another address mounts a new one, so no position or playing state
   * is carried over from the last recording.
   */
  uri: string;
  /** The whole length, as shown. */
  duration: string;
  /** The session or exhibitor to which the recording belongs. */
  id: string;
};

/** A recording of a session or exhibitor. */
export const AudioControls = (props: AudioControlsProps) => <Player key={props.uri} {...props} />;

function Player({ uri, duration, id }: AudioControlsProps) {
  const { status, toggle } = useSound(uri);
  const { isPlaying, positionMillis, playableDurationMillis } = status;
  // The length is 0 or missing until the sound is known; the check avoids dividing by it. At 30000
  // of 120000 ms this is 0.25, read out as 25 and drawn 25% wide. The drawn width stops at 100%
  // should the position run past the length.
  const progress = playableDurationMillis ? positionMillis / playableDurationMillis : 0;
  // Follows the reported state, not the press.
  useRecordingSample({
    playing: isPlaying,
    url: uri,
    sampleName: 'viewAudioRecording',
    timeslotId: id,
  });
  return (
    <View style={styles.row}>
      <Icon
        name={isPlaying ? 'pause' : 'play-arrow'}
        size={22}
        color={Palette.BLACK_60}
        onPress={toggle}
        hitSlopDefault
        accessibilityLabel={isPlaying ? 'Pause' : 'Play'}
      />
      <XSmallText
        text={playableDurationMillis ? msToTime(positionMillis) : '00:00'}
        style={[styles.time, styles.position]}
      />
      <View
        role="progressbar"
        aria-label="Position"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={Math.round(progress * 100)}
        style={styles.track}
      >
        <View style={[styles.played, { width: `${Math.min(1, progress) * 100}%` }]} />
      </View>
      <XSmallText text={duration} style={styles.time} />
    </View>
  );
}

/**
 * Digits of equal width and a least width for the position keep the bar from shifting while the
 * time runs. The track clips the played part to its round ends.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 46,
    paddingHorizontal: spacing.l,
    borderRadius: 8,
    backgroundColor: Palette.GRAY0_0_1,
  },
  time: { fontWeight: '500', fontVariant: ['tabular-nums'] },
  position: { marginLeft: spacing.m, minWidth: 34 },
  track: {
    flex: 1,
    height: 4,
    borderRadius: 2,
    marginHorizontal: spacing.s,
    overflow: 'hidden',
    backgroundColor: Palette.LIGHTGRAY7,
  },
  played: { height: 4, backgroundColor: Palette.BLACK_60 },
});
