/*
 * Shows the advertisements as an endless carousel without controls and records a sample for each
 * picture that comes to rest while the screen is in focus. The filtered list is shared by the
 * carousel and the callback, so an index means the same item in both.
 */
import { useIsFocused } from '@react-navigation/native';
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { hasPicture, ImageCarousel } from '../../components/images/ImageCarousel';
import { elevation, radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { Advertisements } from './bannerSettings';

type BannerProps = { settings: Advertisements; firstItem: number };

/** The advertisements above the news. */
export const Banner = memo(function Banner({ settings, firstItem }: BannerProps) {
  const { duration } = settings;
  // As the carousel counts them.
  const items = useMemo(() => settings.items.filter(hasPicture), [settings.items]);
  const isFocused = useIsFocused();
  // Memoised so that the carousel keeps the same props between renders. isFocused is a dependency
  // because the callback would otherwise go on using an old value.
  const carouselProps = useMemo(
    () => ({
      defaultIndex: firstItem,
      onSnapToItem: (index: number) => {
        // An index outside the list yields an empty object, so _id is undefined and the next line
        // returns.
        const { _id, name } = items[index] ?? {};
        // The carousel can move on while another screen is in front; those turns are not counted.
        if (!isFocused || !_id) return;
        void AnalyticsService.addSample('adsImage', _id, { value: duration }, { imageName: name });
      },
    }),
    [firstItem, items, duration, isFocused],
  );
  return (
    <View style={styles.box}>
      <ImageCarousel
        items={items}
        aspectRatio={4}
        loop
        interval={duration}
        showControls={false}
        showPagination={false}
        imageStyle={styles.picture}
        carouselProps={carouselProps}
      />
    </View>
  );
});

/**
 * The negative margin draws what follows closer by spacing.s.
 */
const styles = StyleSheet.create({
  box: { marginBottom: -spacing.s },
  // The box has its shadow before it has its picture.
  picture: { borderRadius: radii.s, backgroundColor: Palette.WHITE, ...elevation.card },
});
