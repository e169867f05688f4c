/*
 * Shows a bare empty view, without picture or refresh hint, that says nothing is known about a
 * place.
 */
import { translate } from '../../app/texts/TranslationService';
import { EmptyView } from '../../components/screen/EmptyView';

export const PlaceDetailsNoInfo = () => (
  <EmptyView
    subtitle={translate('floorPlanNoInformationAvailable')}
    showImage={false}
    showTapToRefresh={false}
  />
);
