import {
  CommonActions,
  createNavigationContainerRef,
  StackActions,
  type NavigationState,
  type PartialState,
  type Route,
} from '@react-navigation/native';

import type { RouteName, RouteTarget } from './routes';

type Params = Record<string, unknown>;
type AnyRoutes = Record<string, object | undefined>;
type OpenRoute = Route<string, Params | undefined>;
type AnyState = NavigationState | PartialState<NavigationState>;

type AnyTarget = { screenName?: string; stackName?: string; params?: Params; key?: string };

export const navigationRef = createNavigationContainerRef<AnyRoutes>();

let isSteppingBack = false;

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

/** Every navigator that is on the screen or below it: the focused ones first, then the upper ones. */
function openNavigators(): NavigationState[] {
  const within = (state?: AnyState): NavigationState[] =>
    state?.stale === false
      ? [
          state as NavigationState,
          ...state.routes.toReversed().flatMap((route) => within(route.state)),
        ]
      : [];
  return [...focusedNavigators(), ...within(navigationRef.getRootState())];
}

/**
 * Whether the way leads back to a screen of that name further down. What a modal page shows comes
 * with its parameters: one further down is another page, from which this one was reached.
 */
const returnsTo = (name: string) => name !== 'CommonModal';

/** A screen that only lies below a modal one closes the modal. */
function open(name: string, params?: Params) {
  const navigator = openNavigators().find(({ routeNames }) => routeNames.includes(name));
  if (!navigator) return;
  const action = CommonActions.navigate(name, params, { pop: returnsTo(name) });
  navigationRef.dispatch({ ...action, target: navigator.key });
}

/** How routes tell screens of one name apart: the second one with the same key is the first. */
export const getRouteId = ({ params }: { params?: object }) =>
  (params as { routeKey?: string } | undefined)?.routeKey;

/**
 * From an object, a member's profile, a meeting, a chat or a room the way may lead over other screens
 * to another one, and back: each is a screen of its own.
 */
const KEYS: Record<string, ((params: Params) => unknown) | undefined> = {
  detail: ({ item, itemId }) => {
    const { id, kind } = (item ?? { id: itemId }) as Params;
    return `${String(kind)} ${String(id)}`;
  },
  UserDetails: ({ id }) => id,
  AppointmentDetails: ({ appointment }) => {
    const { id, pravikId } = (appointment ?? {}) as Params;
    return pravikId ?? id;
  },
  PrivateChat: ({ conversation }) => (conversation as Params | undefined)?.id,
  GroupChat: ({ conversation }) => (conversation as Params | undefined)?.roomId,
  ModeratedSession: ({ itemId }) => itemId,
  RoundTable: ({ itemId }) => itemId,
  ViewRecording: ({ itemId }) => itemId,
  VirtualRoom: ({ appointmentId }) => appointmentId,
};

function keyOf(name = '', params: Params = {}): string | undefined {
  const idIn = KEYS[name];
  return idIn && `${name}: ${String(idIn(params))}`;
}

function backStep(step: () => void) {
  if (!navigationRef.isReady()) return;
  isSteppingBack = true;
  setTimeout(() => (isSteppingBack = false), 0);
  step();
}

/** A modal that holds one screen has nothing to go back to: going back closes it. */
function isModalWithOneScreen() {
  const [innermost, root, ...others] = focusedNavigators();
  return others.length === 0 && root?.index > 0 && innermost.routes.length === 1;
}

function toFirstScreen() {
  const [innermost] = focusedNavigators();
  if (innermost.routes.length > 1 && innermost.type === 'stack') {
    navigationRef.dispatch({ ...StackActions.popToTop(), target: innermost.key });
  }
}

/** The navigators around a screen, the innermost first. */
function navigatorsAround(key: string, state?: AnyState): NavigationState[] {
  if (state?.stale !== false) return [];
  const navigator = state as NavigationState;
  if (navigator.routes.some((route) => route.key === key)) return [navigator];
  const inner = navigator.routes.map((route) => navigatorsAround(key, route.state));
  const found = inner.find(({ length }) => length > 0);
  return found ? [...found, navigator] : [];
}

/** What a guest may have open, too. */
const HOMES = ['Society', 'Event', 'EventWithoutIntro', 'EventLegacy', 'EventLegacyWithoutIntro'];

const goBack = () => {
  if (navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack();
};

/** Moves between screens from outside components. Does nothing before the first screen is there. */
export const NavigationService = {
  /** Runs `action` once the first screen is there. */
  whenReady(action: () => void): void {
    if (navigationRef.isReady()) return action();
    const stop = navigationRef.addListener('ready', () => {
      stop();
      action();
    });
  },
  /** Whether a navigator that is open has the route: those of an event come up with it. */
  canOpen: (name: RouteName): boolean =>
    navigationRef.isReady() && openNavigators().some(({ routeNames }) => routeNames.includes(name)),
  /** Whether the route opens above the screen in front. Otherwise `navigate` closes that first. */
  opensAbove: (name: RouteName): boolean =>
    navigationRef.isReady() &&
    focusedNavigators().some(({ routeNames }) => routeNames.includes(name)),
  /** While `pop`, `popToTop`, `dismissEntireStack` or `close` changes the screen. */
  isSteppingBack: (): boolean => isSteppingBack,
  navigate(target: RouteTarget): void {
    if (!navigationRef.isReady()) return;
    const { screenName, stackName, params, key = keyOf(screenName, params) } = target as AnyTarget;
    const given = key === undefined ? params : { ...params, routeKey: key };
    if (!screenName) navigationRef.navigate(stackName!, given, { pop: true });
    else if (!stackName) open(screenName, given);
    else {
      const target = { screen: screenName, params: given, pop: returnsTo(screenName) };
      navigationRef.navigate(stackName, target, { pop: true });
    }
  },
  goBack,
  pop(): void {
    backStep(() => {
      if (navigationRef.canGoBack()) navigationRef.dispatch(StackActions.pop());
    });
  },
  /** A screen that is open, also below others. */
  getRoute(key: string): OpenRoute | undefined {
    const [navigator] = navigatorsAround(key, NavigationService.getState());
    return navigator?.routes.find((route) => route.key === key) as OpenRoute | undefined;
  },
  /** Answers false when the screen is closed. */
  replaceParams(key: string, params: object): boolean {
    const [navigator] = navigatorsAround(key, NavigationService.getState());
    if (!navigator) return false;
    const action = { ...CommonActions.replaceParams(params), source: key };
    navigationRef.dispatch({ ...action, target: navigator.key });
    return true;
  },
  /** Closes a screen also from below others, and its modal if it has no other. */
  close(key: string): boolean {
    const around = navigatorsAround(key, NavigationService.getState());
    const navigator = around.find(({ routes }) => routes.length > 1);
    if (navigator?.type !== 'stack') return false;
    const inner = around[around.indexOf(navigator) - 1];
    const holds = (route: { key: string; state?: AnyState }) =>
      inner ? route.state?.key === inner.key : route.key === key;
    const routes = navigator.routes.filter((route) => !holds(route));
    const state = { ...navigator, routes, index: routes.length - 1 };
    const action = { ...CommonActions.reset(state), target: navigator.key };
    backStep(() => navigationRef.dispatch(action));
    return true;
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
  /**
   * For a new member: below the screen in front only the society's home and the open event stay,
   * and begin anew.
   */
  renewAllBelow(): void {
    const root = NavigationService.getState();
    if (!root) return;
    const [main, ...over] = root.routes;
    const homes = main.state?.routes.filter(({ name }) => HOMES.includes(name)) ?? [];
    const inMain = { routes: homes.map(({ name, params }) => ({ name, params })) };
    const renewed = [
      { name: main.name, ...(homes.length && { state: inMain }) },
      ...over.slice(-1),
    ];
    const state = { index: renewed.length - 1, routes: renewed } as PartialState<NavigationState>;
    const action = CommonActions.reset(state);
    navigationRef.dispatch({ ...action, target: root.key });
  },
  /** Closes all between the app's first screen and the modal in front. */
  closeAllBelow(): void {
    const root = NavigationService.getState();
    if (!root) return;
    const [main, ...over] = root.routes;
    if (!main.state) return;
    const first = { ...main.state, routes: main.state.routes.slice(0, 1), index: 0 };
    const routes = [{ ...main, state: first as NavigationState }, ...over.slice(-1)];
    const state = { ...root, routes, index: routes.length - 1 };
    navigationRef.dispatch({ ...CommonActions.reset(state), target: root.key });
  },
  /** Makes `name` the only route of the nearest navigator that has it. */
  reset(name: RouteName): void {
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
  getCurrentRoute(): OpenRoute | undefined {
    return navigationRef.isReady()
      ? (navigationRef.getCurrentRoute() as OpenRoute | undefined)
      : undefined;
  },
  getState(): NavigationState | undefined {
    return navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  },
};
