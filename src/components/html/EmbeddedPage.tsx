import { StyleSheet, View } from 'react-native';
import { YOUTUBE } from '../../app/constants';
import { tellsFailures } from '../../platform/pages/WebPage';
import { OutsidePage } from '../viewers/OutsidePage';
import { useSilenceBelow } from '../viewers/useSilenceBelow';
import { VideoPlayer } from '../viewers/VideoPlayer';

const YOUTUBE_ADDRESS = /^https?:\/\/([\w-]+\.)*youtube(-nocookie)?\.com\//i;

/** What follows "watch?v=" or "embed/", without further settings of the player. */
export const youtubeVideo = (src = '') =>
  YOUTUBE_ADDRESS.test(src)
    ? src.split(/watch\?v=|embed\//)[1]?.split(/[&?#]/)[0] || undefined
    : undefined;

type Props = { src: string; title?: string; height?: string };

/** A page that an organiser's text embeds: it keeps an origin of its own, or players break. */
export function EmbeddedPage({ src, title = 'Embedded page', height }: Props) {
  const page = useSilenceBelow();
  const video = youtubeVideo(src);
  if (video) return <VideoPlayer type={YOUTUBE} src={video} width="100%" fullScreen />;
  const points = parseInt(height ?? '', 10);
  return (
    <View style={styles.place}>
      <OutsidePage
        ref={page}
        uri={src}
        title={title}
        allowsFullScreen
        style={[styles.frame, points > 0 ? { height: points } : styles.wide]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // In a browser the way out stands in the gap below.
  place: { width: '100%', marginTop: 8, marginBottom: tellsFailures ? 32 : 0 },
  frame: { minHeight: 50 },
  wide: { flexGrow: 0, flexBasis: 'auto', aspectRatio: 16 / 9 },
});
