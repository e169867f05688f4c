/*
 * Decides what an event shows when it opens: its intro pages, a carousel, or neither. Both sorts
 * of page pass through `slidesOf`, which drops items whose picture is gone, and intro items must
 * also be due by their dates. The getters read the open event and prepare sorted items with a
 * duration in milliseconds. `opensOnIntroPages` answers from a database that its caller hands
 * over, and passes it on to the picture lookup, so that pages and pictures come from the same
 * event.
 */
import { getCurrentEvent } from '../../app/selectors';
import { store } from '../../app/store';
import { copyOf } from '../../platform/objectDatabase/objectDatabase';
import { DatabaseManager } from '../DatabaseManager';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import { readImageAddress } from './images';
import { getPageWithName } from './pages';
import type { EventDatabase, NextPage, Page, PageItem, PageParamAlert } from '../schemas';

/** Without an intro page only `nextPage` is there. */
export type IntroPagesData = {
  pageId?: string;
  items?: PageItem[];
  closeButton?: boolean | null;
  /** Milliseconds an item stays. */
  duration?: number;
  nextPage: Partial<NextPage>;
};

export type CarouselData = {
  pageId: string;
  items: PageItem[];
  useHomeIcon: boolean | null;
  slideshow: boolean | null;
  alertOne: PageParamAlert | null;
  alertTwo: PageParamAlert | null;
  duration: number;
};

/** The carousel of an event without intro pages. */
const DEFAULT_CAROUSEL = 'carrousel';
const DEFAULT_DURATION = 3000;

/**
 * Whole seconds since 1970. A date that can't be parsed gives NaN, and as comparisons with NaN are
 * false, such an item isn't due.
 */
const seconds = (date: string | number) => Math.floor(new Date(date).getTime() / 1000);

/**
 * A period counts only when both ends are set, and both ends belong to it: an item with a start in
 * 2090 and no end is due today.
 */
const isDue = ({ start, end }: PageItem, now: number) =>
  !start || !end || (seconds(start) <= now && now <= seconds(end));

const INTRO = 'intro';

/** Slides are nothing but pictures, and organisers delete some that a page still names. */
const slidesOf = ({ params }: Page, database?: EventDatabase): PageItem[] =>
  (params?.items ?? []).filter(
    ({ backgroundImageId, imageId }) =>
      readImageAddress(backgroundImageId || imageId || '', true, database) !== null,
  );

function introOf(page?: Page | null, database?: EventDatabase) {
  if (!page) return undefined;
  const { closeButton = null, nextPage } = page.params ?? {};
  const now = seconds(Date.now());
  return {
    pageId: page.id,
    items: slidesOf(page, database).filter((item) => isDue(item, now)),
    closeButton,
    nextPage: (nextPage ? copyOf(nextPage) : {}) as Partial<NextPage>,
  };
}

export async function getIntroPagesData(): Promise<IntroPagesData> {
  const intro = introOf(await getPageWithName(INTRO));
  if (!intro) return { nextPage: { name: DEFAULT_CAROUSEL } };
  const items = sortBy(intro.items, 'order');
  return { ...intro, items, duration: (items[0]?.duration ?? 0) * 1000 };
}

function carouselDuration(first: PageItem | undefined, auto: boolean | null): number {
  if (!first) return DEFAULT_DURATION;
  // A first item of 4 seconds gives 4000. With zero or no duration it is 3000 when `auto` is set
  // and otherwise 0.
  return (first.duration ?? 0) * 1000 || (auto ? DEFAULT_DURATION : 0);
}

export async function getCarouselData(name: string): Promise<CarouselData | null> {
  const page = await getPageWithName(name);
  if (!page) return null;
  const { params } = page;
  // Only a null address drops a slide, so while the pictures are still to be read, all items stay
  // in.
  const items = sortBy(slidesOf(page), 'order');
  const auto = params?.auto ?? null;
  return {
    pageId: page.id,
    items,
    useHomeIcon: params?.useHomeIcon ?? null,
    slideshow: auto,
    alertOne: params?.alertOne ?? null,
    alertTwo: params?.alertTwo ?? null,
    duration: carouselDuration(items[0], auto),
  };
}

/** Of the open event. */
export async function currentEventHasIntroPages(): Promise<boolean> {
  const database = await DatabaseManager.getInstance('Page', 'Image');
  return opensOnIntroPages(database, getCurrentEvent(store.getState()).id);
}

/**
 * Whether the event opens on intro pages, or on a carousel that the user has not hidden. Another one may
 * still be open.
 */
export function opensOnIntroPages(database: EventDatabase, eventId: string): boolean {
  const isHidden = (name: string) => store.getState().carousel[eventId]?.[name]?.hidden === true;
  const pageNamed = (name: string) => database.objects('Page', { name })[0];
  const intro = introOf(pageNamed(INTRO), database);
  // An intro page without a due slide doesn't end the search: the carousel that its `nextPage`
  // names decides then.
  if (intro?.items.length) return true;
  const carousel = pageNamed(intro ? (intro.nextPage.name ?? '') : DEFAULT_CAROUSEL);
  return !!carousel && slidesOf(carousel, database).length > 0 && !isHidden(carousel.name);
}
