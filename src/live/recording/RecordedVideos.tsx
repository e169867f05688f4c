/*
 * Places up to two recordings in the same area and keeps them in step through a VideoPair. The
 * parent holds the choice of which is in front; this component corrects it when there is only one
 * recording. Each player hands its control and its status changes to the pair, which lets the
 * front one lead. A file that fails to load can turn the choice around.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { LargeText } from '../../components/text/texts';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { ViewRecordingVideo } from '../../components/viewers/ViewRecordingVideo';
import { film, useIsSideBySide, useVideoHeight } from '../video/RoomLayout';
import { VideoLayer } from '../video/VideoLayer';
import { VideoPair, type Recording } from './VideoPair';

type RecordedVideosProps = {
  itemId: string;
  /** Addresses of the recordings. */
  camera?: string | null;
  slides?: string | null;
  slidesInFront: boolean;
  onSwitch: (slidesInFront: boolean) => void;
};

/** The recordings of speaker and slides in one place, one in front of the other. */
export function RecordedVideos({ itemId, camera, slides, ...props }: RecordedVideosProps) {
  // The ref keeps the first pair for the life of the component, so the players' controls and the
  // playing state survive renders.
  const pair = useRef(new VideoPair());
  // Both players get the measured size of the area, which is zero until the first layout.
  const [size, setSize] = useState({ width: 0, height: 0 });
  const height = useVideoHeight();
  const isSideBySide = useIsSideBySide();
  /** Files that could not be loaded. */
  const [missing, setMissing] = useState<Recording[]>([]);
  // The only one is in front, whatever was chosen.
  const slidesInFront = !!slides && (props.slidesInFront || !camera);
  // The pair follows the corrected value and not the parent's choice, since a lone camera
  // recording must lead even when slides were chosen.
  useEffect(() => pair.current.bringToFront(slidesInFront ? 'slides' : 'camera'), [slidesInFront]);

  // If slides are in front and fail first, missing becomes slides and the parent is told to show
  // the camera. If the camera then fails too, missing is no longer empty and nothing switches
  // back. A later successful load takes a recording off the list.
  const lose = (recording: Recording) => {
    if (missing.includes(recording)) return;
    setMissing([...missing, recording]);
    const isInFront = slidesInFront === (recording === 'slides');
    if (isInFront && camera && slides && !missing.length) props.onSwitch(!slidesInFront);
  };
  // Both players stay mounted and only their visibility differs, so the one behind can go on
  // playing. Slides are muted while there is a camera recording that has not failed, so that sound
  // comes from one of them.
  const player = (recording: Recording, uri: string, muted: boolean) => (
    <VideoLayer visible={slidesInFront === (recording === 'slides')} isPicture>
      <ViewRecordingVideo
        {...size}
        id={itemId}
        uri={uri}
        muted={muted}
        onLoad={() => setMissing((all) => all.filter((one) => one !== recording))}
        onError={() => lose(recording)}
        zIndex={0}
        setRef={(control) => pair.current.connect(recording, control)}
        onPlaybackStatusChanged={(status) =>
          // A video that could not be placed follows the next start or stop.
          void pair.current.follow(recording, status).catch(() => undefined)
        }
      />
    </VideoLayer>
  );
  return (
    <View
      style={[styles.area, isSideBySide ? film : { height }]}
      onLayout={({ nativeEvent: { layout } }) => setSize(layout)}
    >
      {!camera && !slides && (
        <LargeText
          text={translate('virtualRoomViewRecordingNoRecording')}
          style={textStyles.largeTextSemibold}
        />
      )}
      {!!slides && player('slides', slides, !!camera && !missing.includes('camera'))}
      {!!camera && player('camera', camera, false)}
    </View>
  );
}

const styles = StyleSheet.create({
  area: {
    width: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.LIGHTGRAY4,
  },
});
