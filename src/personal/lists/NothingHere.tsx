/*
 * Fills the space of an empty personal list with a picture and a line of text, both looked up by
 * the name of the list.
 */
import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../../components/images/ImageAssets';
import { EmptyView } from '../../components/screen/EmptyView';

/**
 * The keys are also the type of the list prop, so a new list needs an entry here.
 */
const LISTS = {
  programme: { picture: ImageAssets.noProgramme, text: 'personalNoFavoritesTitle' },
  favorites: { picture: ImageAssets.noFavorites, text: 'personalNoFavoritesTitle' },
  notes: { picture: ImageAssets.noNotes, text: 'personalNoFavoritesTitle' },
  checkins: { picture: ImageAssets.noCheckins, text: 'personalNoCheckinsTitle' },
};

export const NothingHere = ({ list }: { list: keyof typeof LISTS }) => (
  <EmptyView
    paddingTop={100}
    imageSource={LISTS[list].picture}
    resizeMode="contain"
    subtitle={translate(LISTS[list].text)}
    showTapToRefresh={false}
  />
);
