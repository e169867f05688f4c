/*
 * Shows a reward as a picture or video above its title and text, with a button if there is a link.
 * The kind of media is chosen from the definition's fields, and a reward without usable media
 * shows just the rest.
 */
import { StyleSheet, View } from 'react-native';

import { WEBVIEW, YOUTUBE } from '../../app/constants';
import { Image } from '../../components/images/Image';
import { LargeText, XLargeText } from '../../components/text/texts';
import { radii } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { VideoPlayer } from '../../components/viewers/VideoPlayer';
import { openLinkInNativeBrowser } from '../../links/openLinkInNativeBrowser';
import type { AchievementDefinition } from '../gamificationState';
import { OpenRewardButton } from './OpenRewardButton';

/** What the member has won. */
export function RewardCard(achievement: AchievementDefinition) {
  const { rewardTitle, rewardText, rewardUrl } = achievement;
  return (
    <View style={styles.card}>
      <Media {...achievement} />
      <XLargeText role="heading" aria-level={2} text={rewardTitle} />
      <LargeText text={rewardText} style={styles.text} />
      {!!rewardUrl && (
        <OpenRewardButton onPress={() => void openLinkInNativeBrowser({ url: rewardUrl })} />
      )}
    </View>
  );
}

/** Only addresses of web pages may reach a web view. */
function videoOf(link: string) {
  // The player gets what follows "watch?v=", so a link ending in "watch?v=abc" gives "abc". A link
  // without that part gives an empty `src`, and no player is shown.
  if (link.includes('youtube.com')) return { type: YOUTUBE, src: link.split('watch?v=')[1] ?? '' };
  return { type: WEBVIEW, src: /^https?:\/\//i.test(link) ? link : '' };
}

/**
 * An image reward that lacks its image falls through to the video.
 */
function Media({ rewardMediaType, rewardImage, rewardVideo }: AchievementDefinition) {
  if (rewardMediaType === 'image' && rewardImage)
    return <Image source={{ uri: rewardImage }} style={styles.picture} />;
  // A missing video becomes an empty text, which fails the test for a web address and ends as
  // null.
  const video = videoOf(rewardVideo ?? '');
  return video.src ? <VideoPlayer {...video} width="100%" height={182} /> : null;
}

const styles = StyleSheet.create({
  card: { alignSelf: 'stretch', gap: 12, marginTop: 32 },
  picture: { width: '100%', height: 182, borderRadius: radii.m },
  text: { color: Palette.BLACK_54 },
});
