import type { Day } from '../../app/dates/eventClock';
import { StartInFront } from '../sessions/programmeRows';
import type { FrontLabelOf } from './FrontLabel';
import type { ListEntry } from './listEntries';

/** Of sessions that start together only the first row has the time. */
export const startInFront = (day?: Day): FrontLabelOf<ListEntry> => ({
  hasLabel: (entry) => entry.type !== 'row' || !entry.hideStart,
  render: (entry) => entry.type === 'row' && <StartInFront item={entry.item} day={day} />,
});
