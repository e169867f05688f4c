import { useCallback, useState } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { Card } from '../../components/cards/Card';
import { StarsGroup } from '../../components/inputs/StarsGroup';
import { getItemById } from '../../content/queries/queries';
import { useReadInFront } from '../../personal/useReadInFront';
import { setRating } from './ratingActions';

/** The member's stars for an object, also those given on another device. */
export function TimeslotRating({ itemId }: { itemId: string }) {
  const dispatch = useAppDispatch();
  const [rate, setRate] = useState(0);
  const read = useCallback(async () => {
    setRate((await getItemById('Rating', itemId))?.rate ?? 0);
  }, [itemId]);
  useReadInFront(useCallback(() => void read(), [read]));

  const rateWith = async (stars: number) => {
    setRate(stars);
    await dispatch(setRating(itemId, stars));
    // What the device has refused is not shown.
    await read();
  };
  return (
    <Card title={translate('rating')} description={translate('rateDialogSubtitle')}>
      <StarsGroup
        aria-label={translate('rating')}
        numberOfStars={5}
        rate={rate}
        onChange={(stars) => void rateWith(stars)}
      />
    </Card>
  );
}
