/*
 * Plays the intro slides of an event and then, if one is named and not hidden, the carousel that
 * follows them. The intro is read once on mount; until it arrives, just the white screen shows.
 * goOn makes the decision after the slides, or straight away when there are none. onCloseModal is
 * called when nothing follows, when the read fails, or by the carousel at its end.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { Palette } from '../../components/theme/palette';
import { getIntroPagesData, type IntroPagesData } from '../../content/queries/introPages';
import type { PageItem } from '../../content/schemas';
import { SystemBar } from '../../platform/screen/SystemBar';
import { getCarouselsVisibility } from '../carouselVisibility';
import { CarouselContainer } from './CarouselContainer';
import { CarouselSlideshow } from './CarouselSlideshow';

const DEFAULT_DURATION = 3000;

/**
 * An empty or null name leaves the extras out altogether.
 */
const addImageSample = (slide: PageItem | undefined, value: number, imageName?: string | null) =>
  void AnalyticsService.addSample(
    'introImage',
    slide?.backgroundImageId,
    { value },
    imageName ? { imageName } : undefined,
  );

function addPageSample(pageId?: string) {
  if (!pageId) return;
  void AnalyticsService.addSample('page', pageId, { type: 'intro' }, { type: 'intro' });
}

/** What shows before an event: its intro pages, then a carousel; `onCloseModal` ends it. */
export function IntroContainer({ onCloseModal }: { onCloseModal: () => void }) {
  const [intro, setIntro] = useState<IntroPagesData>();
  const [showsSlides, setShowsSlides] = useState(true);
  const visibility = useSelector(getCarouselsVisibility);

  // A carousel without an entry in visibility counts as visible. After the user answered no to its
  // closing question, its entry has hidden: true and the intro closes directly.
  const goOn = ({ nextPage }: IntroPagesData) => {
    const { name } = nextPage;
    if (name && !visibility[name]?.hidden) setShowsSlides(false);
    else onCloseModal();
  };
  const start = useEffectEvent((data: IntroPagesData) => {
    addPageSample(data.pageId);
    setIntro(data);
    // Passes data on because the intro state set above is not readable until the next render. Both
    // state changes land in the same render, so an intro without slides goes to the carousel
    // without drawing a slideshow.
    if (!data.items?.length) goOn(data);
  });
  // An intro that cannot be read must not keep anybody out of the event.
  const giveUp = useEffectEvent(onCloseModal);
  useEffect(() => {
    getIntroPagesData().then(
      (data) => start(data),
      () => giveUp(),
    );
  }, []);

  return (
    <View style={styles.screen}>
      <SystemBar color={Palette.WHITE} hasDarkContent />
      {intro && showsSlides && <IntroSlides intro={intro} onEnd={() => goOn(intro)} />}
      {intro && !showsSlides && (
        <CarouselContainer
          screenName={intro.nextPage.name ?? ''}
          forceHideCloseButton={false}
          forceHideAlerts={false}
          onCloseModal={onCloseModal}
        />
      )}
    </View>
  );
}

/**
 * Its clock starts on mount, when the first slide appears, and restarts whenever a slide is left.
 */
function IntroSlides({ intro, onEnd }: { intro: IntroPagesData; onEnd: () => void }) {
  const appearedAt = useRef(0);
  useEffect(() => {
    appearedAt.current = Date.now();
  }, []);
  const pages = intro.items ?? [];
  // A missing, zero or negative duration becomes 3000 ms; 2000 is kept as it is.
  const slideDuration = intro.duration && intro.duration > 0 ? intro.duration : DEFAULT_DURATION;
  return (
    <CarouselSlideshow
      pages={pages}
      hasCloseButton={!!intro.closeButton}
      slideDuration={slideDuration}
      swipeDisabled
      imageResizeMode="contain"
      onSlideChanged={(index) => {
        // Swiping is off here, so a slide that was left had its full time and the duration needs
        // no measuring.
        addImageSample(pages[index], slideDuration, pages[index]?.name);
        appearedAt.current = Date.now();
      }}
      onSlideEnd={(slide, closedByUser) => {
        onEnd();
        // Closing by hand 500 ms after the slide appeared records about 500; running out records
        // the full duration.
        const value = closedByUser ? Date.now() - appearedAt.current : slideDuration;
        addImageSample(slide, value, slide?.backgroundImageId);
      }}
    />
  );
}

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, backgroundColor: Palette.WHITE },
});
