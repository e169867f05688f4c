import {
  CommonActions,
  createNavigationContainerRef,
  StackActions,
  type NavigationState,
  type PartialState,
  type Route,
} from '@react-navigation/native';

type Params = Record<string, unknown>;
type Routes = Record<string, object | undefined>;
type AnyState = NavigationState | PartialState<NavigationState>;
type Target = { params?: Params; key?: string } & (
  { screenName: string; stackName?: string } | { screenName?: undefined; stackName: string }
);

export const navigationRef = createNavigationContainerRef<Routes>();

let onBackStep = () => {};

const focusedRoute = (state: AnyState) => state.routes[state.index ?? state.routes.length - 1];

/** The focused navigators, the innermost first. */
function focusedNavigators(): NavigationState[] {
  const found: NavigationState[] = [];
  let state: AnyState | undefined = navigationRef.getRootState();
  while (state?.stale === false) {
    found.unshift(state as NavigationState);
    state = focusedRoute(state).state;
  }
  return found;
}

/** Comes back to the route with that key, or opens it on top. */
function withKeyedRoute(
  routes: AnyState['routes'],
  route: { name: string; key: string; params?: Params },
) {
  const at = routes.findIndex(({ key }) => key === route.key);
  if (at === -1) return [...routes, route];
  return [...routes.slice(0, at), { ...routes[at], params: route.params }];
}

/** The library gives routes their keys; a chosen one needs a new state of its navigator. */
function navigateToKey(name: string, key: string, params?: Params) {
  const navigator = focusedNavigators().find(({ routeNames }) => routeNames.includes(name));
  if (!navigator) return;
  const routes = withKeyedRoute(navigator.routes, { name, key, params });
  const state = { ...navigator, routes, index: routes.length - 1 } as NavigationState;
  navigationRef.dispatch({ ...CommonActions.reset(state), target: navigator.key });
}

function navigateToKeyInStack(stackName: string, name: string, key: string, params?: Params) {
  const navigator = focusedNavigators().find(({ routeNames }) => routeNames.includes(stackName));
  const stack = navigator?.routes.findLast((route) => route.name === stackName);
  const routes = withKeyedRoute(stack?.state?.routes ?? [], { name, key, params });
  const state = { routes, index: routes.length - 1 };
  navigationRef.navigate(stackName, { state }, { pop: true });
}

function backStep(step: () => void) {
  if (!navigationRef.isReady()) return;
  onBackStep();
  step();
}

/** A modal that holds one screen has nothing to go back to: going back closes it. */
function isModalWithOneScreen() {
  const [innermost, parent] = focusedNavigators();
  const isModal = parent !== undefined && parent === focusedNavigators().at(-1) && parent.index > 0;
  return isModal && innermost.routes.length === 1;
}

function toFirstScreen() {
  const [innermost] = focusedNavigators();
  if (innermost.routes.length > 1 && innermost.type === 'stack') {
    navigationRef.dispatch({ ...StackActions.popToTop(), target: innermost.key });
  }
}

const goBack = () => {
  if (navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack();
};

/** Moves between screens from outside components. Does nothing before the first screen is there. */
export const NavigationService = {
  /** Called before every `pop`, `popToTop` and `dismissEntireStack`. */
  setBackStepListener(listener: () => void): void {
    onBackStep = listener;
  },
  navigate({ screenName, stackName, params, key }: Target): void {
    if (!navigationRef.isReady()) return;
    if (screenName === undefined) navigationRef.navigate(stackName, params, { pop: true });
    else if (key !== undefined && stackName)
      navigateToKeyInStack(stackName, screenName, key, params);
    else if (key !== undefined) navigateToKey(screenName, key, params);
    else if (stackName) {
      navigationRef.navigate(stackName, { screen: screenName, params, pop: true }, { pop: true });
    } else navigationRef.navigate(screenName, params, { pop: true });
  },
  goBack,
  pop(): void {
    backStep(() => {
      if (navigationRef.canGoBack()) navigationRef.dispatch(StackActions.pop());
    });
  },
  popToTop(): void {
    backStep(() => (isModalWithOneScreen() ? goBack() : toFirstScreen()));
  },
  dismissEntireStack(): void {
    backStep(() => {
      toFirstScreen();
      goBack();
    });
  },
  /** Makes `name` the only route of the nearest navigator that has it. */
  reset(name: string): void {
    if (!navigationRef.isReady()) return;
    navigationRef.dispatch(CommonActions.reset({ index: 0, routes: [{ name }] }));
  },
  /** Of the event's bottom tabs, named "tab0" and so on; null elsewhere. */
  getActiveTabIndex(): number | null {
    const [, digit] = /^tab(\d)/.exec(NavigationService.getCurrentRouteName() ?? '') ?? [];
    return digit === undefined ? null : Number(digit);
  },
  getCurrentRouteName(): string | undefined {
    return NavigationService.getCurrentRoute()?.name;
  },
  getCurrentRoute(): Route<string, Params | undefined> | undefined {
    return navigationRef.isReady()
      ? (navigationRef.getCurrentRoute() as Route<string, Params | undefined> | undefined)
      : undefined;
  },
  getState(): NavigationState | undefined {
    return navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  },
};
