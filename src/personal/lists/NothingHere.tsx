import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../../components/images/ImageAssets';
import { EmptyView } from '../../components/screen/EmptyView';

export const NothingHere = ({ text = 'personalNoFavoritesTitle' }: { text?: string }) => (
  <EmptyView
    paddingTop={100}
    imageSource={ImageAssets.noFavorites}
    resizeMode="contain"
    subtitle={translate(text)}
    showTapToRefresh={false}
  />
);
