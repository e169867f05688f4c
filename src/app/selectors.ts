import type { EventColors, WithEventConfiguration } from '../content/eventConfigurationState';
import type { SocietyColors, SocietyGridEntry, WithSociety } from '../society/societyState';
import { arrayDeepEqualSelector, createSelector, objectDeepEqualSelector } from './deepEqual';
import { TILE_TYPE } from './tiles';
import type { WithUi } from './uiState';

type WithSocietyNews = { feed: { society: { unreadCount: number } } };

/** The society's colours, overlaid by those of the open event. */
export type AppColors = SocietyColors & EventColors;

// The society

export const getSocietySettings = objectDeepEqualSelector(
  [(state: WithSociety) => state.society.settings],
  (settings) => settings,
);

export const getSocietyColors = (state: WithSociety) => getSocietySettings(state).colors;

export const getSocietyId = (state: WithSociety) => getSocietySettings(state).parentId;

export const getSocietyTopicalChat = objectDeepEqualSelector(
  [(state: WithSociety) => state.society.topicalChat],
  (topicalChat) => topicalChat,
);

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

export const isEventInstalled = (state: WithSociety, eventId?: string | null): boolean =>
  !!eventId && getInstallations(state).some(({ id }) => id === eventId);

export const getInstalledEventIds = createSelector([getInstallations], (installations) =>
  installations.map(({ id }) => id),
);

/** The installed events' tiles, in the order of installation. */
export const installedEvents = createSelector(
  [(state: WithSociety) => state.society.data, getInstallations],
  (tiles, installations) =>
    installations.flatMap((installed) => tiles.find(({ id }) => id === installed.id) ?? []),
);

const getStudioEvents = (state: WithSociety) => state.society.eventList;

export const getEventList = createSelector(
  [(state: WithSociety) => state.society.data, getStudioEvents],
  (tiles, events) =>
    events.map((event) => ({ ...tiles.find(({ id }) => id === event._id), ...event })),
);

export const getEventListTags = createSelector([getStudioEvents], (events) => [
  ...new Set(events.flatMap(({ tags }) => tags ?? [])),
]);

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

// The interface

export const getSnackbarMessage = (state: WithUi) => state.ui.snackbarMessage;

export const getAppColors = createSelector(
  [getSocietyColors, getEventColorsSelector],
  (society, event): AppColors => ({ ...society, ...event }),
);
