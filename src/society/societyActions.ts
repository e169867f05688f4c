/*
 * Loads the society's grid and its list of events through the shared request runner. The answer
 * for the grid is split into settings, tiles and the topical chat before it reaches the state.
 * After a successful load the database and the news are prepared in the background.
 */
import { getMomentLocale } from '../app/dates/momentLocale';
import { IS_SINGLE_EVENT } from '../app/build/properties';
import { runRequest } from '../app/requests/runRequest';
import type { AppThunk } from '../app/store';
import { TILE_KIND, TILE_TYPE } from '../app/tiles';
import { societyApi, type Grid } from './societyApi';
import {
  EVENT_LIST_LOAD,
  SOCIETY_DATA_LOAD,
  type SocietyData,
  type SocietyGridEntry,
  type SocietySettings,
} from './societyState';

const isSettings = (entry: Grid[number]): entry is { kind: 'settings' } & SocietySettings =>
  entry.kind === 'settings';

/** Splits the answer into the society's settings and its tiles. */
export function readGrid(grid: Grid): SocietyData {
  // The settings travel as one entry among the tiles. Without it the whole answer is rejected,
  // even if it has tiles.
  const settings = grid.find(isSettings);
  if (!settings) throw new Error('The society grid has no settings.');
  const tiles = grid.filter((entry): entry is SocietyGridEntry => !isSettings(entry));
  return {
    settings: { ...settings, locale: getMomentLocale(settings.locale) },
    topicalChat: tiles.find(
      ({ available, kind, type }) =>
        available && kind === TILE_KIND.TILE && type === TILE_TYPE.CHAT,
    ),
    events: tiles.map((tile) =>
      tile.type === TILE_TYPE.EVENT ? { ...tile, legacyMenu: tile.isLegacy } : tile,
    ),
  };
}

/** What the tiles don't wait for. The database's manager reports one that cannot be opened. */
const prepareNews =
  (societyId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { DatabaseManager } = await import('../content/DatabaseManager');
    // Not awaited, so the news don't wait for the database, and a failure here doesn't stop them.
    DatabaseManager.setSocietyId(societyId).catch(() => undefined);
    if (IS_SINGLE_EVENT) return;
    const { loadSocietyNewsFeed } = await import('../news/feed/newsActions');
    await dispatch(loadSocietyNewsFeed(societyId));
  };

export const loadSocietyData = (): AppThunk<Promise<void>> => async (dispatch) => {
  // Reading the grid inside the request makes an answer without settings fail like a broken call,
  // which leaves the tiles already there.
  const load = async () => readGrid(await societyApi.getGrid());
  const loaded = await dispatch(runRequest(SOCIETY_DATA_LOAD, load, { report: true }));
  // Not awaited either: whoever waits for this load, such as a pull to refresh, is done once the
  // tiles are in.
  if (loaded) dispatch(prepareNews(loaded.settings.parentId ?? '')).catch(() => undefined);
};

export const loadEventListData = () =>
  runRequest(EVENT_LIST_LOAD, async () => ({ eventList: await societyApi.getEventList() }), {
    report: true,
  });
