import type { CarouselItem } from '../../components/images/carouselItem';
import type { BannerSettings } from '../../content/eventConfigurationState';

export type Advertisements = { duration: number; order: string; items: CarouselItem[] };

const DEFAULTS: Advertisements = { duration: 1000, order: 'list', items: [] };

/** The event's settings may lack any of their fields, or be missing as a whole. */
export function completeBanner(stored: Partial<BannerSettings> = {}): Advertisements {
  return {
    duration: stored.duration ?? DEFAULTS.duration,
    order: stored.order ?? DEFAULTS.order,
    items: [...(stored.items ?? DEFAULTS.items)],
  };
}

/** `random` from 0 up to 1. */
export const firstItemOf = ({ order, items }: Advertisements, random = Math.random()) =>
  order === 'list' ? 0 : Math.floor(random * items.length);
