/*
 * Holds the society's slice of the store: grid tiles, settings, topical chat, installed events and
 * the studio's event list. Two request cycles fill it, one for the society data and one for the
 * event list, each with its own loading flag and error. Installations change through the actions
 * of the event configuration instead. Stored state is laid over the initial one at rehydration,
 * and `withoutPictures` makes a lighter copy of the slice.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';

import { REHYDRATE } from 'redux-persist';
import { COLOR, EVENTS } from '../app/build/properties';
import { createRequestActions } from '../app/requests/requestActions';
import { toLocalIso } from '../app/dates/toLocalIso';
import { INSTALL_EVENT, UNINSTALL_EVENT, updateFinished } from '../content/eventConfigurationState';

type GridPosition = { row?: number; col?: number; sizeX?: number };

export type Topic = {
  _id: string;
  name: string;
  info?: string;
  order: number;
  deleted?: boolean;
};

/** One entry of the society's home: an event, or another tile. */
export type SocietyGridEntry = {
  _id?: string;
  kind?: string;
  type?: string;
  /** The event's id; other tiles have none. */
  id?: string;
  name?: string;
  subtitle?: string;
  size?: string;
  /** Positions on phones, on upright tablets and on tablets lying down. */
  grid?: { pp?: GridPosition; tp?: GridPosition; tl?: GridPosition };
  icon?: string;
  iconMd?: string;
  iconLg?: string;
  banner?: string;
  /** HTML */
  info?: string;
  start?: string | number;
  end?: string | number;
  available?: boolean;
  hidden?: boolean;
  hiddenKey?: string;
  hiddenPassword?: string;
  isLegacy?: boolean;
  legacyMenu?: boolean;
  hasStudioReleases?: boolean;
  termsEnabled?: boolean;
  terms?: { required?: boolean; termUrl?: string };
  pravikOnly?: boolean;
  attendingOnly?: boolean;
  groupCanAccessOnly?: number | null;
  groupCanSignOnly?: number | null;
  timezoneSelection?: string;
  /** Missing means on. */
  businessCardFeatureEnabled?: boolean;
  /** "parent" marks the one event of an app for a single event. */
  parent?: string;
  accessRestrictions?: string | number | false | null;
  url?: string;
  /** HTML */
  content?: string;
  topics?: Topic[];
  topicsIntro?: string;
  unreadCount?: number;
};

/** An event in the studio's list; `_id` is the event's id. */
export type EventListEntry = Omit<SocietyGridEntry, '_id'> & {
  _id: string;
  tags?: string[];
  webIcon?: string;
};

export type SocietyColors = {
  multiBackground: string;
  multiTileBackground: string;
  multiTileText: string;
  mutiActionBarBtn: string;
  multiAppBar: string;
  primary?: string;
  secondary?: string;
  contrast?: string;
  highlighted?: string;
  welcomeScreen?: string;
  installationColor?: string;
};

export type SocietySettings = {
  parentId?: string;
  locale: string;
  dateTimeFormat: string;
  colors: SocietyColors;
  pravikEnabled: boolean;
  onboardingEnabled?: boolean;
  appName?: string;
  membershipUrl?: string;
  membershipRenewalUrl?: string;
  appVersion?: { privacyPolicy?: string };
};

export type InstalledEvent = { id: string; installationDate: string };

export type SocietyState = {
  data: SocietyGridEntry[];
  isLoading: boolean;
  error: string | null;
  installedEvents: InstalledEvent[];
  topicalChat?: SocietyGridEntry;
  settings: SocietySettings;
  eventList: EventListEntry[];
  eventListLoading: boolean;
  eventListError?: string | null;
};

export type WithSociety = { society: SocietyState };

/**
 * What a successful load brings. Its parts replace the held ones together, so a load without
 * `topicalChat` clears the chat held before.
 */
export type SocietyData = {
  events: SocietyGridEntry[];
  settings: SocietySettings;
  topicalChat?: SocietyGridEntry;
};

export const SOCIETY_DATA_LOAD = createRequestActions<SocietyData>('SOCIETY_DATA_LOAD');
export const EVENT_LIST_LOAD = createRequestActions<{ eventList: EventListEntry[] }>(
  'EVENT_LIST_LOAD',
);
export const UPDATE_EVENT_INSTALLATIONS = createRequestActions('UPDATE_EVENT_INSTALLATIONS');

type OfEvent = { eventId: string };

/**
 * Both loading flags start as true, so the state reads as waiting, not as empty, before a first
 * request. In `colors` later entries win: the first configured event's colours, then `COLOR`, then
 * the literal values, which neither of the two can replace. Without configured events the first
 * spread adds nothing.
 */
const initialState: SocietyState = {
  data: [],
  isLoading: true,
  error: null,
  installedEvents: [],
  topicalChat: {},
  settings: {
    dateTimeFormat: 'D MMM YYYY, HH:mm',
    locale: 'en',
    pravikEnabled: false,
    appVersion: { privacyPolicy: '' },
    colors: {
      ...Object.values(EVENTS ?? {})[0]?.all?.color,
      ...COLOR,
      multiBackground: '#f5f5f5',
      multiTileBackground: '#ffffff',
      multiTileText: '#000000',
      mutiActionBarBtn: '#4a944d',
      multiAppBar: '#b6b6b6',
    },
  },
  eventList: [],
  eventListLoading: true,
};

/**
 * Matches an inline picture up to the first whitespace, quote, parenthesis or angle bracket, which
 * is where an attribute or a CSS url ends. So `src="data:image/png;base64,AAAA"` becomes `src=""`,
 * and the rest of the HTML stays intact. The g flag makes `replace` take out every picture of a
 * text, not just the first.
 */
const PICTURE = /data:image\/[^\s"'()<>]+/gi;

/**
 * Builds a new object, so the entry in the store keeps its pictures. Absent texts stay undefined.
 */
const withoutPicturesIn = <Entry extends SocietyGridEntry>({ info, content, ...entry }: Entry) => ({
  ...entry,
  info: info?.replace(PICTURE, ''),
  content: content?.replace(PICTURE, ''),
});

/**
 * Pictures that the texts of events hold come anew with the tiles. With them the device's small store
 * would take none of the state any more.
 */
export const withoutPictures = (state: SocietyState) => ({
  ...state,
  data: state.data.map(withoutPicturesIn),
  eventList: state.eventList.map(withoutPicturesIn),
});

/**
 * Serves both a finished installation and a finished update. An event that is already listed
 * returns early, so it keeps its first installation date and its place in the order; an update
 * adds an entry only if the event was not listed yet.
 */
function addInstalledEvent(state: SocietyState, { payload: { eventId } }: { payload: OfEvent }) {
  if (state.installedEvents.some(({ id }) => id === eventId)) return;
  state.installedEvents.push({ id: eventId, installationDate: toLocalIso(new Date()) });
}

/**
 * The cases change an Immer draft, which is why they may assign and push directly. Rehydration
 * merges just one level deep: a stored `settings` replaces the initial one as a whole, while a key
 * that was not stored keeps its present value. `error` and `isLoading` are overridden after that,
 * so the outcome of an earlier session does not pass for a current one.
 */
export const societyReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(createAction<Partial<WithSociety> | undefined>(REHYDRATE), (state, { payload }) => {
      // Every stored key is announced this way; only one of them holds this slice.
      if (payload?.society) Object.assign(state, payload.society, { error: null, isLoading: true });
    })
    .addCase(SOCIETY_DATA_LOAD.REQUEST, (state) => {
      // Tiles and an earlier error stay until the outcome arrives.
      state.isLoading = true;
    })
    .addCase(SOCIETY_DATA_LOAD.SUCCESS, (state, { payload }) => {
      state.isLoading = false;
      state.error = null;
      state.data = payload.events;
      state.topicalChat = payload.topicalChat;
      state.settings = payload.settings;
    })
    .addCase(SOCIETY_DATA_LOAD.FAILURE, (state, { payload }) => {
      // Tiles and settings held before the failure stay usable; only the error tells of it.
      state.isLoading = false;
      state.error = payload.error;
    })
    .addCase(INSTALL_EVENT.SUCCESS, addInstalledEvent)
    .addCase(updateFinished, addInstalledEvent)
    .addCase(UNINSTALL_EVENT.SUCCESS, (state, { payload }) => {
      // An id that is not listed changes no entry. An event installed again later goes to the end
      // with a new date.
      state.installedEvents = state.installedEvents.filter(({ id }) => id !== payload.eventId);
    })
    .addCase(EVENT_LIST_LOAD.REQUEST, (state) => {
      state.eventListLoading = true;
    })
    .addCase(EVENT_LIST_LOAD.SUCCESS, (state, { payload }) => {
      state.eventListLoading = false;
      state.eventListError = null;
      state.eventList = payload.eventList;
    })
    .addCase(EVENT_LIST_LOAD.FAILURE, (state, { payload }) => {
      // The list loaded before stays in place here too.
      state.eventListLoading = false;
      state.eventListError = payload.error;
    });
});
