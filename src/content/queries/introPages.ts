import { getCurrentEvent } from '../../app/storage/storage';
import { store } from '../../app/store';
import { copyOf } from '../../platform/objectDatabase/objectDatabase';
import { sortBy } from './ordering';
import { getPageWithName } from './pages';
import type { NextPage, PageItem, PageParamAlert } from '../schemas';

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

const seconds = (date: string | number) => Math.floor(new Date(date).getTime() / 1000);

const isDue = ({ start, end }: PageItem, now: number) =>
  !start || !end || (seconds(start) <= now && now <= seconds(end));

async function getIntroPagesForCurrentEvent() {
  const page = await getPageWithName('intro');
  if (!page) return undefined;
  const { items = [], closeButton = null, nextPage } = page.params ?? {};
  const now = seconds(Date.now());
  return {
    pageId: page.id,
    items: items.filter((item) => isDue(item, now)),
    closeButton,
    nextPage: (nextPage ? copyOf(nextPage) : {}) as Partial<NextPage>,
  };
}

export async function getIntroPagesData(): Promise<IntroPagesData> {
  const intro = await getIntroPagesForCurrentEvent();
  if (!intro) return { nextPage: { name: DEFAULT_CAROUSEL } };
  const items = sortBy(intro.items, 'order');
  return { ...intro, items, duration: (items[0]?.duration ?? 0) * 1000 };
}

function carouselDuration(first: PageItem | undefined, auto: boolean | null): number {
  if (!first) return DEFAULT_DURATION;
  return (first.duration ?? 0) * 1000 || (auto ? DEFAULT_DURATION : 0);
}

export async function getCarouselData(name: string): Promise<CarouselData | null> {
  const page = await getPageWithName(name);
  if (!page) return null;
  const { params } = page;
  const items = sortBy(params?.items ?? [], 'order');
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

/** False once the user chose not to see the carousel again in this event. */
async function shouldDisplayCarousel(name?: string | null): Promise<boolean> {
  if (!name) return false;
  const event = await getCurrentEvent();
  return !(event && store.getState().carousel[event.id]?.[name]?.hidden);
}

/** Whether the event opens on intro pages or a carousel. */
export async function currentEventHasIntroPages(): Promise<boolean> {
  const intro = await getIntroPagesForCurrentEvent();
  if (intro?.items.length) return true;
  if (intro) return shouldDisplayCarousel(intro.nextPage.name);
  const page = await getPageWithName(DEFAULT_CAROUSEL);
  return page !== null && shouldDisplayCarousel(DEFAULT_CAROUSEL);
}
