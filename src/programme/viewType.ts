import { VIEW_TYPE } from '../app/uiState';

/** Holds the programme view that the user chose for an event. */
export const VIEW_TYPE_KEY = (eventId: string) => `viewTypeKey_${eventId}`;

const LIST = 'list';
const TABLE = 'horizontalTimetable';

export const getViewTypeFromMobileLayout = (layout?: string | null): number =>
  layout === LIST ? VIEW_TYPE.LIST : VIEW_TYPE.TABLE;

export const getMobileLayoutFromViewType = (viewType: number): string =>
  viewType === VIEW_TYPE.LIST ? LIST : TABLE;
