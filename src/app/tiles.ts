/**
 * Fixed values for tiles, kept literal by `as const`; `TILE_KIND.NEWS` and
 * `TILE_TYPE.ANNOUNCEMENTS` share one string.
 */
export const TILE_SIZE = { SMALL: 'small', MEDIUM: 'medium', LARGE: 'large' } as const;

export const TILE_KIND = { EVENT: 'event', NEWS: 'announcements', TILE: 'tile' } as const;

export const TILE_TYPE = {
  EVENT: 'event',
  ADS: 'ads',
  ANNOUNCEMENTS: 'announcements',
  CHAT: 'chat',
  EVENT_LIST: 'events',
} as const;
