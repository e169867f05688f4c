import { translate } from '../../app/texts/TranslationService';
import { Card } from '../../components/cards/Card';
import { StarsGroup } from '../../components/inputs/StarsGroup';

type RatingStarsProps = {
  rating?: number;
  onRatingPress: (rate: number) => void;
  /** By a long press. */
  onDeleteRating?: () => void;
};

/** A card that asks for one to five stars; the caller keeps them. */
export const RatingStars = ({ rating = 0, onRatingPress, onDeleteRating }: RatingStarsProps) => (
  <Card
    title={translate('rating')}
    description={translate('rateDialogSubtitle')}
    onLongPress={onDeleteRating}
  >
    <StarsGroup
      aria-label={translate('rating')}
      numberOfStars={5}
      rate={rating}
      onChange={onRatingPress}
    />
  </Card>
);
