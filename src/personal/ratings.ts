import { saveItem } from '../content/queries/queries';
import type { EVENT_SCHEMAS } from '../content/schemas';
import type { Given } from '../platform/objectDatabase/objectDatabase';

export type RatingRecord = Given<typeof EVENT_SCHEMAS, 'Rating'>;

/** One for each object. A rate of 0 takes it back. */
export const setRating = (rating: RatingRecord): Promise<RatingRecord> =>
  saveItem('Rating', { ...rating, deleted: rating.rate === 0 ? 1 : 0 });
