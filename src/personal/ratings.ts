import { saveItem } from '../content/queries/queries';
import type { EVENT_SCHEMAS } from '../content/schemas';
import type { Given } from '../platform/objectDatabase/objectDatabase';

export type RatingRecord = Given<typeof EVENT_SCHEMAS, 'Rating'>;

/** A rate of 0 takes the rating back. */
export const ratingOf = (rating: RatingRecord): RatingRecord => ({
  ...rating,
  deleted: rating.rate === 0 ? 1 : 0,
});

/** One for each object. */
export const setRating = (rating: RatingRecord): Promise<RatingRecord> =>
  saveItem('Rating', ratingOf(rating));
