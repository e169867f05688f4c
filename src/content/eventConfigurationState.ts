/*
 * Keeps the open event's configuration in the store: its tabs, colours, texts, formats and
 * settings, plus what is known of releases. The build's properties supply the defaults, and an
 * event's own configuration is laid over them when `updateFinished` arrives. `setEventInfo` has to
 * come before that, because it names the open event and marks it as not ready. The release info is
 * kept apart from the open event, since it may concern another one, and is matched by `eventId`
 * before use.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';
import { COLOR, DATE_TIME, NETWORKING_ENABLED } from '../app/build/properties';
import { createRequestActions } from '../app/requests/requestActions';
import { tabBarItemTooltip } from '../app/tooltipsState';
import type { Announcement } from '../news/feed/feedState';

export type CurrentEvent = {
  id: string;
  name: string;
  legacyMenu: boolean;
  groupCanSignOnly: number | null;
  hasStudioReleases: boolean;
};

/** An event as the install and open actions take it: the open event's record or its grid entry. */
export type EventRecord = Partial<CurrentEvent> & { id: string; [field: string]: unknown };

/**
 * Filled in pieces: `setUpdateInfo` merges whichever fields it is given, and `updateFinished` sets
 * the installed release.
 */
export type UpdateInfo = {
  /** The event that was asked about. */
  eventId?: string;
  /** 0: not installed. */
  currentRelease: number;
  /**
   * Compared with the installed release by number, so 0, the default, never asks for an update.
   */
  latestRelease: number;
  /** The header `content-length` as it came, or 0. */
  size: number | string | null;
  url: string;
  type: string;
  /**
   * Either given by `setUpdateInfo` or worked out when a release is finished.
   */
  needsUpdate: boolean;
  hasStudioReleases?: boolean;
  needsMigration?: boolean;
};

/** One bottom tab: the home page's icon entry and what the tab bar needs to draw it. */
export type TabBarNavItem = {
  iconLabel: string;
  contentKind: string;
  icon: string | null;
  iconType: string;
  /**
   * Comes with the configuration and is cleared for one tab at a time by `resetTabStack`.
   */
  needsReset: boolean;
  screenName?: string | null;
  tooltip?: string;
  screen?: string | null;
  url?: string | null;
  label?: string | null;
  customLabel?: string | null;
  class?: string | null;
  image?: string | null;
  isExternal?: boolean | null;
  password?: string | null;
  linkTitle?: string | null;
  [field: string]: unknown;
};

/**
 * Replaced as a set, and only by colours that include a `primary`. Single colours are not mixed
 * with those already in the state.
 */
export type EventColors = {
  primary?: string;
  secondary?: string;
  contrast?: string;
  highlighted?: string;
  welcomeScreen?: string;
};

/**
 * Unlike colours, these are merged field by field, so an event may bring just a `locale`.
 */
export type DateTimeSettings = {
  dateNumberFormat?: string;
  hourFormat?: string;
  minuteFormat?: string;
  locale?: string;
  longDateFormat?: string;
  shortDateFormat?: string;
  dayMonthDateFormat?: string;
  dayMonthYearDateFormat?: string;
  timeFormat?: string;
  pickerDateFormat?: string;
};

/** Event texts by key; each holds a text per locale. `datetime` holds formats instead. */
export type EventStrings = Record<string, Record<string, unknown>> & {
  datetime?: { default?: DateTimeSettings };
};

export type EventSettings = {
  offsetTimezone?: number;
  timezone?: string;
  app?: { enableChat?: boolean };
  signInBackground?: string;
  [name: string]: unknown;
};

export type FeedPageSettings = {
  layout?: string | null;
  bgColor?: string | null;
  coverImageId?: string | null;
  searchPage?: string | null;
};

export type BannerSettings = {
  duration: number | null;
  order: string | null;
  items: readonly Record<string, unknown>[];
};

/**
 * Each part may be missing, and a missing part leaves the state's value alone. Without
 * `tabBarNav`, however, the whole configuration is ignored.
 */
export type EventConfig = {
  settings?: EventSettings;
  colors?: EventColors;
  strings?: EventStrings;
  tabBarNav?: TabBarNavItem[];
  feedPage?: FeedPageSettings;
  banner?: BannerSettings;
};

export type EventConfigurationState = {
  /**
   * True from the moment a configuration with tabs is applied until the next `setEventInfo` or
   * reset.
   */
  ready: boolean;
  /** An empty `id`: no event is open. */
  currentEvent: CurrentEvent;
  /** About the event asked about last, which need not be the open one. */
  update: UpdateInfo;
  /**
   * Replaced whole by each applied configuration, so tooltips set on the earlier tabs go with
   * them.
   */
  tabBarNav: TabBarNavItem[];
  colors: EventColors;
  strings: EventStrings;
  /** Minutes from UTC, for events without a `timezone`. */
  timeOffset: number;
  timezone?: string;
  dateTimeSettings: DateTimeSettings;
  introPagesVisible: boolean;
  networkingEnabled: boolean;
  signInBackground?: string;
  feedPage?: FeedPageSettings;
  banner?: BannerSettings;
};

export type WithEventConfiguration = { eventConfiguration: EventConfigurationState };

type OfEvent = { eventId: string };
type Finished = {
  config: EventConfig;
  eventId: string;
  currentRelease: number;
  /** As the device has them. */
  news?: Announcement[];
};

export const INSTALL_EVENT = createRequestActions<OfEvent, OfEvent>('INSTALL_EVENT');
/**
 * The reducer below listens to the `SUCCESS` action, to forget the release of an event that was
 * removed.
 */
export const UNINSTALL_EVENT = createRequestActions<OfEvent, OfEvent>('UNINSTALL_EVENT');
/** The signed-in user's account on the chat server. */
export const updateChatAccount =
  createAction<Partial<{ jid: string; jpassword: string }>>('UPDATE_USER_DATA');
export const setEventInfo = createAction<EventRecord>('ACTION_TYPE_SET_CURRENT_EVENT');
export const resetCurrentEvent = createAction('ACTION_TYPE_RESET_CURRENT_EVENT');
export const resetTabStack = createAction<number>('ACTION_TYPE_RESET_TAB_STACK');
/**
 * Fields that are left out keep their value, including those from an earlier question about
 * another event.
 */
export const setUpdateInfo = createAction<Partial<UpdateInfo>>('ACTION_TYPE_SET_EVENT_UPDATE_INFO');
export const updateFinished = createAction<Finished>('ACTION_TYPE_UPDATE_FINISHED');
export const setIntroPagesVisibility = createAction(
  'SET_INTRO_PAGES_VISIBILITY',
  (introPagesVisible: boolean) => ({ payload: { introPagesVisible } }),
);

/**
 * Also the state after `resetCurrentEvent`, and its `update` part stands in wherever release info
 * has to be dropped.
 */
const initialState: EventConfigurationState = {
  ready: false,
  currentEvent: {
    id: '',
    name: '',
    legacyMenu: false,
    groupCanSignOnly: null,
    hasStudioReleases: false,
  },
  update: {
    currentRelease: 0,
    latestRelease: 0,
    size: 0,
    url: '',
    type: 'json',
    needsUpdate: false,
  },
  tabBarNav: [],
  colors: { ...COLOR },
  strings: {},
  timeOffset: 0,
  dateTimeSettings: {
    dateNumberFormat: 'D',
    hourFormat: 'HH',
    minuteFormat: 'mm',
    locale: 'en-US',
    ...DATE_TIME?.default,
  },
  introPagesVisible: false,
  networkingEnabled: String(NETWORKING_ENABLED) === 'true',
  signInBackground: '',
};

/**
 * Settings are taken as a whole: what they leave out falls back instead of staying as it was. With
 * only `offsetTimezone: 60`, the offset becomes 60, `timezone` is cleared and networking is off,
 * even if the build has it on.
 */
function applySettings(state: EventConfigurationState, settings: EventSettings) {
  state.timeOffset = settings.offsetTimezone || 0;
  state.timezone = settings.timezone;
  state.networkingEnabled = settings.app?.enableChat ?? false;
  state.signInBackground = settings.signInBackground;
}

/**
 * Brings the release info in line with what was just opened or installed. With `latestRelease` 5
 * and release 3 newly finished, `needsUpdate` becomes true; once release 5 is finished, it becomes
 * false.
 */
function applyRelease(state: EventConfigurationState, eventId: string, release: number) {
  // Info without an `eventId` counts as being about this event.
  const isAboutOther = state.update.eventId !== undefined && state.update.eventId !== eventId;
  // Starting afresh drops the other event's address and newest release together, so neither can be
  // used for this one.
  const update = isAboutOther ? { ...initialState.update, eventId } : state.update;
  // Its server may still be making the file of the newer one.
  const isKnown = update.currentRelease === release;
  // If this release was already the known one, the answer given with it is kept, even a false
  // beside a higher `latestRelease`. Otherwise the two numbers decide.
  const needsUpdate = isKnown ? update.needsUpdate : update.latestRelease > release;
  state.update = { ...update, currentRelease: release, needsUpdate };
}

/**
 * Applies an event's configuration part by part, so parts that are missing do not wipe what is
 * there.
 */
function applyConfig(state: EventConfigurationState, payload: Finished) {
  const { config, eventId, currentRelease } = payload;
  // An empty list still passes and makes the event ready; only a missing one stops here.
  if (!config.tabBarNav) return;
  state.ready = true;
  state.tabBarNav = config.tabBarNav;
  applyRelease(state, eventId, currentRelease);
  // The test is for `primary` alone; the other colours may be missing from the new set.
  if (config.colors?.primary) state.colors = config.colors;
  if (config.strings) {
    state.strings = config.strings;
    // The texts are replaced, but the formats are merged. Without `datetime`, `Object.assign` gets
    // undefined and changes nothing.
    Object.assign(state.dateTimeSettings, config.strings.datetime?.default);
  }
  if (config.settings) applySettings(state, config.settings);
  if (config.feedPage) state.feedPage = config.feedPage;
  if (config.banner) state.banner = config.banner;
}

/**
 * The cases change a draft, which Immer turns into a new state. A case may either change the draft
 * or return a state, hence the `void` before `Object.assign`: its result, the `update` part, would
 * otherwise be returned as the whole state.
 */
export const eventConfigurationReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(updateFinished, (state, { payload }) => applyConfig(state, payload))
    .addCase(setEventInfo, (state, { payload }) => {
      // The tabs and colours of the previous event are still in the state at this point; `ready`
      // stays false until the new configuration has replaced the tabs.
      state.ready = false;
      state.currentEvent = {
        id: payload.id,
        name: payload.name as string,
        legacyMenu: payload.legacyMenu ?? false,
        groupCanSignOnly: payload.groupCanSignOnly as number | null,
        hasStudioReleases: payload.hasStudioReleases as boolean,
      };
    })
    .addCase(resetCurrentEvent, () => initialState)
    .addCase(setUpdateInfo, (state, { payload }) => void Object.assign(state.update, payload))
    .addCase(UNINSTALL_EVENT.SUCCESS, (state, { payload }) => {
      // Its release is gone: the next installation has to begin anew.
      if (state.update.eventId === payload.eventId) state.update = initialState.update;
    })
    .addCase(resetTabStack, (state, { payload }) => {
      // An index without a tab is ignored and leaves the state object the same.
      if (state.tabBarNav[payload]) state.tabBarNav[payload].needsReset = false;
    })
    .addCase(setIntroPagesVisibility, (state, { payload }) => {
      state.introPagesVisible = payload.introPagesVisible;
    })
    .addCase(tabBarItemTooltip, (state, { payload }) => {
      // The tab may be missing if the tooltip's index does not fit the present tabs; the tooltip
      // is then dropped.
      const tab = state.tabBarNav[payload.tabIndex];
      if (tab) tab.tooltip = payload.tooltip;
    });
});
