import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';

import type { AppState } from '../../app/store';
import { Touchable } from '../../components/buttons/Touchable';
import { ImageWithId } from '../../components/images/ImageWithId';
import { COLUMN_WIDTH, readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { VideoPlayer } from '../../components/viewers/VideoPlayer';
import { ViewRecordingVideo } from '../../components/viewers/ViewRecordingVideo';
import { getVirtualSessionById } from '../../live/virtualState';
import { navigateToUrl } from '../../society/links/navigateToUrl';
import { bannerContentOf, type BannerContent, type BannerItem } from './bannerContent';

/** Of most pictures; the place is kept until the true one is known. */
const USUAL_RATIO = 16 / 9;

function Picture({ imageId, link, name }: { imageId: string; link?: string | null; name: string }) {
  const [ratio, setRatio] = useState(USUAL_RATIO);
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

function Content({ content, item }: { content: BannerContent; item: BannerItem }) {
  const window = useWindowDimensions();
  const width = Math.min(window.width, COLUMN_WIDTH);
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
  return (
    <View style={[styles.recording, { width, height }]}>
      {!!content.uri && (
        <ViewRecordingVideo
          recordAnalyticsSample
          uri={content.uri}
          id={item.id}
          width={width}
          height={height}
          zIndex={1}
        />
      )}
    </View>
  );
}

/** The picture or video above a session's title. */
export function ItemBanner({ data }: { data: BannerItem }) {
  const session = useSelector((state: AppState) => getVirtualSessionById(state, data.id));
  const content = bannerContentOf(data, session);
  return content ? <Content content={content} item={data} /> : null;
}

const styles = StyleSheet.create({
  column: {
    ...readableColumn,
    paddingHorizontal: spacing.l,
    paddingTop: spacing.l,
  },
  corners: { borderRadius: 8, overflow: 'hidden' },
  video: { alignSelf: 'center' },
  recording: { alignSelf: 'center', backgroundColor: Palette.LIGHTGRAY4 },
});
