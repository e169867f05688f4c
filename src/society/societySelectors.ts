/*
 * Derives lists for the screens from the society slice, mainly by joining the grid tiles in `data`
 * with installations or studio events of the same id.
 */
import { createSelector, objectDeepEqualSelector } from '../app/deepEqual';
import type { WithSociety } from './societyState';

export const getSocietyTopicalChat = objectDeepEqualSelector(
  [(state: WithSociety) => state.society.topicalChat],
  (topicalChat) => topicalChat,
);

/** The installed events' tiles, in the order of installation. */
export const installedEvents = createSelector(
  [
    (state: WithSociety) => state.society.data,
    (state: WithSociety) => state.society.installedEvents,
  ],
  (tiles, installations) =>
    installations.flatMap((installed) => tiles.find(({ id }) => id === installed.id) ?? []),
);

const getStudioEvents = (state: WithSociety) => state.society.eventList;

/**
 * The event is spread last, so its fields win over the tile's. An event without a tile keeps just
 * its own fields.
 */
export const getEventList = createSelector(
  [(state: WithSociety) => state.society.data, getStudioEvents],
  (tiles, events) =>
    events.map((event) => ({ ...tiles.find(({ id }) => id === event._id), ...event })),
);

/**
 * The Set keeps each tag once, at the place where it first occurs.
 */
export const getEventListTags = createSelector([getStudioEvents], (events) => [
  ...new Set(events.flatMap(({ tags }) => tags ?? [])),
]);
