/*
 * Loads a configured carousel page, hands its slides to CarouselSlideshow and records how long
 * they were in view. The read ends in start, which sets the clock, reports the page and decides
 * whether swiping is off. The slideshow then calls back when a slide is left and when the carousel
 * ends. These callbacks share the appearedAt clock, so a sample's value has to be computed before
 * the clock is restarted.
 */
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { EmptyPage } from '../../components/screen/EmptyPage';
import { getImageById } from '../../content/queries/images';
import { getCarouselData, type CarouselData } from '../../content/queries/introPages';
import type { PageItem } from '../../content/schemas';
import { setCarouselVisibility } from '../carouselState';
import { CarouselSlideshow, type CarouselAlert } from './CarouselSlideshow';

type CarouselContainerProps = {
  /** The name of the carousel's page. */
  screenName: string;
  forceHideCloseButton?: boolean;
  forceHideAlerts?: boolean;
  onCloseModal?: () => void;
};

type AdsSample = 'adsImage' | 'adsClose';

/**
 * Prefers the slide's own name and looks the image up when there is none. A failed look-up costs
 * just the name: the sample is still sent, without extras.
 */
async function addAdsAnalytics(name: AdsSample, slide: PageItem | undefined, value: number) {
  const { imageId } = slide ?? {};
  const image = slide?.name || !imageId ? null : await getImageById(imageId).catch(() => null);
  const imageName = slide?.name || (image ? image.name : undefined);
  const extras = imageName ? { imageName } : undefined;
  await AnalyticsService.addSample(name, imageId, { value }, extras);
}

function addPageSample(pageId: string) {
  void AnalyticsService.addSample('page', pageId, { type: 'carousel' }, { type: 'carousel' });
}

/** The slides of a configured page; with its two questions when it follows the intro pages. */
export function CarouselContainer(props: CarouselContainerProps) {
  const { screenName, forceHideCloseButton = true, forceHideAlerts = true, onCloseModal } = props;
  const dispatch = useAppDispatch();
  const [carousel, setCarousel] = useState<CarouselData>();
  const [swipeDisabled, setSwipeDisabled] = useState(false);
  const appearedAt = useRef(0);

  // Null stands for a failed read. That and a page without slides both call onCloseModal, but the
  // empty page is still counted and stored, while after a failure nothing is.
  const start = useEffectEvent((data: CarouselData | null) => {
    appearedAt.current = Date.now();
    if (!data?.items.length) onCloseModal?.();
    if (!data) return;
    addPageSample(data.pageId);
    setCarousel(data);
    // While the first question is on, swiping stays possible and the slides do not advance.
    // Cancelling that question starts the slideshow through the callback in alerts; confirming it
    // ends the carousel.
    if (!data.alertOne?.on) setSwipeDisabled(!!data.slideshow);
  });
  useEffect(() => {
    getCarouselData(screenName).then(
      (data) => start(data),
      () => start(null),
    );
  }, [screenName]);

  // Memoised because CarouselSlideshow asks its first question whenever the alertOne object
  // changes. Built anew on each render, it would ask the same question again after any state
  // change.
  const alerts = useMemo<{ one?: CarouselAlert; two?: CarouselAlert }>(() => {
    if (forceHideAlerts || !carousel) return {};
    const { alertOne, alertTwo, slideshow } = carousel;
    // Runs when the second question is cancelled and marks this carousel as hidden under its page
    // name, which IntroContainer checks before it shows a carousel.
    const hide = () => dispatch(setCarouselVisibility(screenName, true));
    return {
      one: alertOne ? withAnswer(alertOne, () => setSwipeDisabled(!!slideshow)) : undefined,
      two: alertTwo ? withAnswer(alertTwo, hide) : undefined,
    };
  }, [carousel, forceHideAlerts, dispatch, screenName]);

  const sinceAppeared = () => Date.now() - appearedAt.current;
  // Slides that advance by themselves are credited with the configured duration, others with the
  // measured time.
  const timeInView = () => (carousel?.slideshow ? carousel.duration : sinceAppeared());
  const pages = carousel?.items ?? [];
  // With an onCloseModal an empty carousel has already been closed by start, so the empty page is
  // for a carousel that stands on its own.
  if (carousel && !pages.length && !onCloseModal) return <EmptyPage />;
  const hasButton = !forceHideCloseButton;
  return (
    <CarouselSlideshow
      pages={pages}
      slideDuration={carousel?.duration}
      swipeDisabled={swipeDisabled}
      hasCloseButton={hasButton && !carousel?.useHomeIcon}
      hasHomeIcon={hasButton && !!carousel?.useHomeIcon}
      alertOne={alerts.one}
      alertTwo={alerts.two}
      onSlideChanged={(index) => {
        // timeInView runs before the clock restarts on the next line; the other way round, a
        // swiped slide would be recorded with about 0 ms.
        if (index < pages.length) void addAdsAnalytics('adsImage', pages[index], timeInView());
        appearedAt.current = Date.now();
      }}
      onSlideEnd={(slide, closedByUser) => {
        // A slideshow closed early by the user gets the measured time, since its last slide was
        // not shown for the full duration.
        const value = closedByUser ? sinceAppeared() : timeInView();
        void addAdsAnalytics('adsImage', slide, value);
        // Samples are kept by their time.
        setTimeout(() => void addAdsAnalytics('adsClose', slide, value), 1);
        onCloseModal?.();
      }}
    />
  );
}

/**
 * Copies the listed fields and sets onCancel, so an onConfirm on the given alert is not carried
 * over.
 */
const withAnswer = (
  { on, title, text, confirm, cancel }: CarouselAlert,
  onCancel: () => void,
): CarouselAlert => ({ on, title, text, confirm, cancel, onCancel });
