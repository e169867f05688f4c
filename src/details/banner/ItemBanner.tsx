/*
 * Draws what `bannerContentOf` chooses from an item and its live session: a picture, a video or a
 * hosted recording. `ItemBanner` makes the choice and keeps the time, `Content` picks the view for
 * it. A recording without an address first holds an empty box. Whether that box may still vanish
 * depends on how long the wait has lasted.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useTimeout } from '../../app/hooks/useTimeout';
import type { AppState } from '../../app/store';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { useImageUrlFromId } from '../../components/images/imageHooks';
import { ImageWithId } from '../../components/images/ImageWithId';
import { COLUMN_WIDTH, readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { VideoPlayer } from '../../components/viewers/VideoPlayer';
import { ViewRecordingVideo } from '../../components/viewers/ViewRecordingVideo';
import { navigateToUrl } from '../../links/navigateToUrl';
import { getVirtualSessionById } from '../../live/virtualState';
import { bannerContentOf, type BannerContent, type BannerItem } from './bannerContent';

/** Of most pictures; the place is kept until the true one is known. */
const USUAL_RATIO = 16 / 9;

function Picture({ imageId, link, name }: { imageId: string; link?: string | null; name: string }) {
  // Starts at the usual ratio and takes the true one on loading: 1200 by 400 gives 3. A size of 0
  // by 0 gives NaN, which falls back to the usual one.
  const [ratio, setRatio] = useState(USUAL_RATIO);
  // Compared strictly with null, so an address that is merely undefined does not remove the
  // picture.
  const isDeleted = useImageUrlFromId({ image: imageId }) === null;
  if (isDeleted) return null;
  // Without a link the touchable is disabled and counts as an image, which is what lets `onPress`
  // assert that the link is there.
  return (
    <View style={styles.column}>
      <Touchable
        disabled={!link}
        role={link ? 'link' : 'img'}
        aria-label={name}
        pressedOpacity={0.8}
        style={styles.corners}
        onPress={() => void navigateToUrl(link!, name)}
      >
        <ImageWithId
          id={imageId}
          resizeMode="contain"
          style={{ width: '100%', aspectRatio: ratio }}
          onLoad={({ nativeEvent: { width, height } }) => setRatio(width / height || USUAL_RATIO)}
        />
      </Touchable>
    </View>
  );
}

type ContentProps = { content: BannerContent; item: BannerItem; isKept: boolean };

function Content({ content, item, isKept }: ContentProps) {
  const window = useWindowDimensions();
  const width = Math.min(window.width, COLUMN_WIDTH);
  // Half the window's height is the limit. A width of 320 gives 180 in a window 800 high, but 160
  // in one 320 high.
  const height = Math.min(width / USUAL_RATIO, window.height / 2);
  if (content.kind === 'image') return <Picture {...content} name={item.name ?? ''} />;
  if (content.kind === 'video') {
    return (
      <VideoPlayer
        src={content.source}
        type={content.type}
        width={width - 2 * spacing.l}
        containerStyle={[styles.corners, styles.video]}
      />
    );
  }
  // The box has the same size with and without an address, so the text below stays put when the
  // player comes in. The icon waits for `isKept`, so a short wait shows a plain box.
  return (
    <View style={[styles.recording, { width, height }]}>
      {content.uri ? (
        <ViewRecordingVideo
          recordAnalyticsSample
          uri={content.uri}
          id={item.id}
          width={width}
          height={height}
          zIndex={1}
        />
      ) : (
        isKept && <Icon name="videocam-off" size={40} color={Palette.GRAY} />
      )}
    </View>
  );
}

/** After this time somebody reads below the banner. */
const SETTLING_TIME = 1000;

/** The picture or video above a session's title. */
export function ItemBanner({ data }: { data: BannerItem }) {
  const session = useSelector((state: AppState) => getVirtualSessionById(state, data.id));
  const content = bannerContentOf(data, session);
  // A place that turns out to stay empty does not pull away the text from under the eyes.
  const [isKept, setIsKept] = useState(false);
  const isWaiting = content?.kind === 'recording' && !content.uri;
  useTimeout(() => setIsKept(true), isWaiting ? SETTLING_TIME : null);
  // Once kept, the box outlives content that turns out to be nothing. If the server tells after
  // 400 ms that there is no video, the banner goes; after three seconds the box stays, with the
  // icon.
  const shown = content ?? (isKept ? ({ kind: 'recording' } as const) : undefined);
  return shown ? <Content content={shown} item={data} isKept={isKept} /> : null;
}

const styles = StyleSheet.create({
  column: {
    ...readableColumn,
    paddingHorizontal: spacing.l,
    paddingTop: spacing.l,
  },
  corners: { borderRadius: 8, overflow: 'hidden' },
  video: { alignSelf: 'center' },
  recording: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.LIGHTGRAY4,
  },
});
