import { AppState } from 'react-native';

import { isCovered } from '../../platform/dialogs/covers';
import { onTouch } from '../../platform/screen/onTouch';
import { isTyping } from '../../platform/screen/typing';
import { GENERATING_SCREENSHOTS } from '../constants';
import { navigationRef, NavigationService } from '../NavigationService';
import { getConfiguration } from '../selectors';
import { store } from '../store';

/**
 * What comes by itself, the weightiest first: what blocks, the sign-in's steps, an event's questions,
 * hints and achievements. Answers to a tap, banners and what a live room has to say need no turn.
 */
const KINDS = [
  'policy',
  'endedSignIn',
  'welcome',
  'timezone',
  'visibility',
  'profile',
  'hint',
  'achievement',
] as const;
export type Kind = (typeof KINDS)[number];

/** These belong to an event, and come where it begins: whoever opens one of its sessions reads that. */
const AT_EVENT_START: Kind[] = ['welcome', 'timezone', 'profile'];
const EVENT_START = /^(tab\d|LegacyHome)$/;

/** Nothing comes by itself while one of these is open, whatever lies above it. */
const UNDISTURBED = [
  'AuthMainScreenStack',
  'SingleEventScreenStack',
  'VirtualRoomStack',
  'ModeratedSession',
  'RoundTable',
  'Captions',
];

/**
 * An achievement would stand over what was just written there, also beside a recording, or over a
 * note's tools.
 */
const WRITING = ['PrivateChat', 'GroupChat', 'TopicalChat', 'ViewRecording', 'NotesEditor'];

type Turn = {
  kind: Kind;
  /** Of the screen that it belongs to; it also comes above those that lie within. */
  routeKey?: string;
  /** Hears true when its turn has come, and false when its screen has gone before it ended. */
  onTurn: (hasTurn: boolean) => void;
};

type OpenRoute = { key?: string; name: string; state?: { index?: number; routes: OpenRoute[] } };

const routesIn = (routes: OpenRoute[] = []): OpenRoute[] =>
  routes.flatMap((route) => [route, ...routesIn(route.state?.routes)]);

function focusedIn(state: OpenRoute['state']): OpenRoute[] {
  const route = state?.routes[state.index ?? state.routes.length - 1];
  return route ? [route, ...focusedIn(route.state)] : [];
}

/** Whether it makes sense on the screen that is in front. */
function fits({ kind, routeKey }: Turn): boolean {
  const state = NavigationService.getState() as OpenRoute['state'];
  if (!state || routesIn(state.routes).some(({ name }) => UNDISTURBED.includes(name))) return false;
  const focused = focusedIn(state);
  if (kind === 'achievement' && WRITING.includes(focused.at(-1)?.name ?? '')) return false;
  if (AT_EVENT_START.includes(kind)) return EVENT_START.test(focused.at(-1)?.name ?? '');
  return !routeKey || focused.some(({ key }) => key === routeKey);
}

/** Long enough for the screen that a tap or a link opens next. */
const STILL = 600;

let waiting: readonly Turn[] = [];
let current: Turn | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
let journeys = 0;

/** An achievement that passes while nobody looks is lost. */
const isAway = () => AppState.currentState === 'background';

const isBusy = () =>
  journeys > 0 ||
  isAway() ||
  isCovered() ||
  isTyping() ||
  getConfiguration(store.getState()).introPagesVisible;

function callNext(): void {
  timer = undefined;
  const next = KINDS.flatMap((kind) => waiting.filter((turn) => turn.kind === kind)).find(fits);
  if (current || !next) return;
  if (isBusy()) return wait();
  current = next;
  next.onTurn(true);
}

function wait(): void {
  clearTimeout(timer);
  timer = setTimeout(callNext, STILL);
}

navigationRef.addListener('state', () => {
  if (current && !fits(current)) {
    const { onTurn } = current;
    current = undefined;
    onTurn(false);
  }
  if (waiting.length) wait();
});
onTouch(() => {
  if (timer) wait();
});

/** Waits until the screen where it makes sense stands still. Answers how to end the turn, or the wait. */
export function awaitTurn(turn: Turn): () => void {
  if (GENERATING_SCREENSHOTS) return () => undefined;
  waiting = [...waiting, turn];
  wait();
  return () => {
    waiting = waiting.filter((other) => other !== turn);
    if (current === turn) current = undefined;
    if (waiting.length) wait();
  };
}

/** For a way that leads over several screens: nothing comes by itself before its end. */
export function holdTurnsUntil(arrival: Promise<unknown>): void {
  journeys += 1;
  const arrive = () => {
    journeys -= 1;
  };
  arrival.then(arrive, arrive);
}
