import type { ComponentType } from 'react';

/**
 * The routes of the app with the parameters of their screens. Each feature's `routes.ts` declares its
 * own; whoever opens a screen is checked against them.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Routes {}

/** Of a screen that takes none. */
export type NoParams = unknown;

export type RouteName = keyof Routes;

export type ParamsOf<Name extends RouteName> = Routes[Name] & {
  /** A further screen inside a modal stack, which can go back or close the whole stack. */
  inModalStack?: boolean;
};

/** The stacks that open over the society and its events; the first one holds these. */
export type StackName =
  | 'MainStack'
  | 'AskQuestionStack'
  | 'WebViewStack'
  | 'WebViewIndependentStack'
  | 'CountryScreenStack'
  | 'CommonModalStack'
  | 'NotificationModalStack'
  | 'NotesStack'
  | 'ProfileStack'
  | 'PostDetailStack'
  | 'PostEditorStack'
  | 'NotificationCenter'
  | 'PersonalScreenStack'
  | 'SingleEventScreenStack'
  | 'AuthMainScreenStack'
  | 'VirtualRoomStack';

type Given<Params> = Partial<Params> extends Params ? { params?: Params } : { params: Params };

type ScreenTarget = {
  [Name in RouteName]: {
    screenName: Name;
    /** Else the nearest stack that has the screen. */
    stackName?: StackName;
    /** Opening it again with the same key returns to the first one. */
    key?: string;
  } & Given<ParamsOf<Name>>;
}[RouteName];

/** A screen to open, or the first one of a stack. */
export type RouteTarget = ScreenTarget | { stackName: StackName; screenName?: undefined };

export type Screen = ComponentType<any> & { preload?(): Promise<unknown> };

/** The screens of a feature. They read their parameters from their own route. */
export type Screens = { [Name in RouteName]?: Screen };
