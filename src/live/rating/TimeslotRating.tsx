import { useCallback, useState } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { getItemById } from '../../content/queries/queries';
import { useReadInFront } from '../../personal/useReadInFront';
import { setRating } from './ratingActions';
import { RatingStars } from './RatingStars';

/** The member's stars for an object, also those given on another device. */
export function TimeslotRating({ itemId }: { itemId: string }) {
  const dispatch = useAppDispatch();
  const [rate, setRate] = useState(0);
  const read = useCallback(async () => {
    setRate((await getItemById('Rating', itemId))?.rate ?? 0);
  }, [itemId]);
  useReadInFront(read);

  const rateWith = async (stars: number) => {
    setRate(stars);
    await dispatch(setRating(itemId, stars));
    // What the device has refused is not shown.
    await read();
  };
  return <RatingStars rating={rate} onRatingPress={(stars) => void rateWith(stars)} />;
}
