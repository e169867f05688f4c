/*
 * Reads the society and the open event from the store for the rest of the app. The society's
 * settings and tiles pass through selectors that compare by content, so a reload that brings the
 * same data keeps the old references. What is built on them, such as the app's colours, then need
 * not be computed again.
 */
import type { EventColors, WithEventConfiguration } from '../content/eventConfigurationState';
import type { SocietyColors, SocietyGridEntry, WithSociety } from '../society/societyState';
import { arrayDeepEqualSelector, createSelector, objectDeepEqualSelector } from './deepEqual';
import { TILE_TYPE } from './tiles';

type WithSocietyNews = { feed: { society: { unreadCount: number } } };

/** The society's colours, overlaid by those of the open event. */
export type AppColors = SocietyColors & EventColors;

// The society

export const getSocietySettings = objectDeepEqualSelector(
  [(state: WithSociety) => state.society.settings],
  (settings) => settings,
);

export const getSocietyId = (state: WithSociety) => getSocietySettings(state).parentId;

export const getSocietyColors = (state: WithSociety) => getSocietySettings(state).colors;

/**
 * Only the announcements tile is copied, to carry the unread count; the others keep their
 * references. A new count therefore changes the result even when the tiles are the same.
 */
export const getSocietyData = arrayDeepEqualSelector(
  [
    (state: WithSociety) => state.society.data,
    (state: WithSocietyNews) => state.feed.society.unreadCount,
  ],
  (tiles, unreadCount): SocietyGridEntry[] =>
    tiles.map((tile) => (tile.type === TILE_TYPE.ANNOUNCEMENTS ? { ...tile, unreadCount } : tile)),
);

/** null without an id; nothing when no tile has it. */
export const getSocietyEventData = (
  state: WithSociety & WithSocietyNews,
  eventId?: string | null,
): SocietyGridEntry | null | undefined =>
  eventId ? getSocietyData(state).find(({ id }) => id === eventId) : null;

const getInstallations = (state: WithSociety) => state.society.installedEvents;

/**
 * Looks only at the installations, not at the grid: an event whose tile has gone still counts as
 * installed.
 */
export const isEventInstalled = (state: WithSociety, eventId?: string | null): boolean =>
  !!eventId && getInstallations(state).some(({ id }) => id === eventId);

/**
 * Gives the same array until the installations change; a plain map would make a new one at each
 * call.
 */
export const getInstalledEventIds = createSelector([getInstallations], (installations) =>
  installations.map(({ id }) => id),
);

// The open event

/** Its `id` is empty while no event is open. */
export const getCurrentEvent = (state: WithEventConfiguration) =>
  state.eventConfiguration.currentEvent;

export const getIsEventLevel = (state: WithEventConfiguration): boolean =>
  !!getCurrentEvent(state).id;

export const getConfiguration = (state: WithEventConfiguration) => state.eventConfiguration;

export const getEventColorsSelector = (state: WithEventConfiguration) =>
  state.eventConfiguration.colors;

export const getDateTimeSettingsSelector = (state: WithEventConfiguration) =>
  state.eventConfiguration.dateTimeSettings;

/**
 * The event's colours are spread last, so they win where both define the same one; the society's
 * remain where the event has none.
 */
export const getAppColors = createSelector(
  [getSocietyColors, getEventColorsSelector],
  (society, event): AppColors => ({ ...society, ...event }),
);
