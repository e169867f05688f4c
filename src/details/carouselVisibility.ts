import { getCurrentEvent } from '../app/selectors';
import type { WithEventConfiguration } from '../content/eventConfigurationState';
import type { CarouselState, WithCarousel } from './carouselState';

const NONE: CarouselState[string] = {};

/** By page name: the carousels that the user does not want to see again in the open event. */
export const getCarouselsVisibility = (state: WithCarousel & WithEventConfiguration) =>
  state.carousel[getCurrentEvent(state).id] ?? NONE;
