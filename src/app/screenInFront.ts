import { NavigationService } from './NavigationService';
import type { RouteTarget } from './routes';

/** Of a screen that waits for an answer. Once the user has closed it, none of this does anything. */
export type OpenScreen = {
  /** Its route's. */
  name: string | undefined;
  /** Still open, and nothing above it. */
  isInFront(): boolean;
  /** Still open, also below others, and at the step where it was. */
  isUnchanged(): boolean;
  /** Also from below another. Answers false when it was closed before. */
  close(): boolean;
  /** Shows it with other parameters, also below another. Answers false when it is closed. */
  change(params: object): boolean;
  /** Opens another one over it, while it is in front. */
  openNext(target: RouteTarget): void;
};

/**
 * The only way for a thunk to the screens: asked for before the first `await`, it is the screen that
 * the user has just tapped. By the time of the answer another may be in front.
 */
export function screenInFront(): OpenScreen {
  const { getCurrentRoute, getRoute } = NavigationService;
  const route = getCurrentRoute();
  const isInFront = () => !!route && getCurrentRoute()?.key === route.key;
  return {
    name: route?.name,
    isInFront,
    isUnchanged: () => !!route && getRoute(route.key)?.params === route.params,
    close: () => !!route && NavigationService.close(route.key),
    change: (params) => !!route && NavigationService.replaceParams(route.key, params),
    openNext(target) {
      if (isInFront()) NavigationService.navigate(target);
    },
  };
}
