import { getMomentLocale } from '../app/dates/dates';
import { ErrorService } from '../app/ErrorService';
import { IS_SINGLE_EVENT } from '../app/build/properties';
import type { AppThunk } from '../app/store';
import { TILE_KIND, TILE_TYPE } from '../app/tiles';
import { DatabaseManager } from '../content/DatabaseManager';
import { loadSocietyNewsFeed } from '../news/newsActions';
import { societyApi, type Grid } from './societyApi';
import {
  EVENT_LIST_LOAD,
  SOCIETY_DATA_LOAD,
  UPDATE_EVENT_INSTALLATIONS,
  type SocietyData,
  type SocietyGridEntry,
  type SocietySettings,
} from './societyState';

const messageOf = (error: unknown) =>
  (error as { message?: string } | null | undefined)?.message ?? error;

const isSettings = (entry: Grid[number]): entry is { kind: 'settings' } & SocietySettings =>
  entry.kind === 'settings';

/** Splits the answer into the society's settings and its tiles. */
export function readGrid(grid: Grid): SocietyData {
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

export const loadSocietyData = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch({ type: SOCIETY_DATA_LOAD.REQUEST });
  try {
    const payload = readGrid(await societyApi.getGrid());
    const { parentId = '' } = payload.settings;
    // The manager reports a database that cannot be opened; the home shows all the same.
    DatabaseManager.setSocietyId(parentId).catch(() => undefined);
    dispatch({ type: SOCIETY_DATA_LOAD.SUCCESS, payload });
    if (!IS_SINGLE_EVENT) void dispatch(loadSocietyNewsFeed(parentId));
  } catch (error) {
    ErrorService.handleApiError({ error });
    dispatch({ type: SOCIETY_DATA_LOAD.FAILURE, payload: { error: messageOf(error) } });
  }
};

export const loadEventListData = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch({ type: EVENT_LIST_LOAD.REQUEST });
  try {
    const eventList = await societyApi.getEventList();
    dispatch({ type: EVENT_LIST_LOAD.SUCCESS, payload: { eventList } });
  } catch (error) {
    ErrorService.handleApiError({ error });
    dispatch({ type: EVENT_LIST_LOAD.FAILURE, payload: { error: messageOf(error) } });
  }
};

/** Tells the backend which events this device has. A failed report goes with the next one. */
export const updateUserEventInstallations =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    const { installedEvents } = getState().society;
    if (!installedEvents.length) return;
    dispatch({ type: UPDATE_EVENT_INSTALLATIONS.REQUEST });
    try {
      await societyApi.updateUserEventInstallations({ data: installedEvents });
      dispatch({ type: UPDATE_EVENT_INSTALLATIONS.SUCCESS });
    } catch (error) {
      dispatch({ type: UPDATE_EVENT_INSTALLATIONS.FAILURE, payload: { error: messageOf(error) } });
    }
  };
