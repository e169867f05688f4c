/*
 * Fits persons and institutions to the shared profile header by pairing each with its own
 * placeholder look. Both take the cover and the slideshow from useHeaderInfo and pass the save
 * handler through. Only institutions pass on the banner form, its link and the places.
 */
import { PlaceListItem } from '../../components/rows/PlaceListItem';
import { Palette } from '../../components/theme/palette';
import type { DetailItem } from '../../content/queries/detailItem';
import { ProfileHeader } from './ProfileHeader';
import { useHeaderInfo } from './useHeaderInfo';

/**
 * Leaves colours and size to the fallbacks in ProfileHeader.
 */
const PERSON = { icon: 'account-circle' };
/**
 * The const assertion keeps resizeMode as the literal 'contain'; widened to string it would not
 * fit the type that the avatar expects.
 */
const INSTITUTION = {
  icon: 'domain',
  isSquare: true,
  resizeMode: 'contain',
  backgroundColor: Palette.GRAY1,
  tintColor: Palette.WHITE,
  iconSize: 120,
} as const;

type HeaderProps = { item: DetailItem; onSave: () => void };

export function PersonHeader(props: HeaderProps) {
  // coverIsId below is derived from backgroundImage, not from cover, because cover is also filled
  // when the shipped default is used.
  const { cover, backgroundImage, slideshow } = useHeaderInfo(props.item);
  return (
    <ProfileHeader
      {...props}
      showSave
      avatar={PERSON}
      cover={cover}
      coverIsId={!!backgroundImage}
      slideshow={slideshow}
    />
  );
}

/**
 * The places go in as children, so ProfileHeader puts them under the subtitle in either form.
 * Their alignment follows the names: at the start with a banner, centred without one.
 */
export function InstitutionHeader(props: HeaderProps) {
  const info = useHeaderInfo(props.item);
  const { cover, backgroundImage, slideshow, bannerLayout, backgroundUrl, showLocation } = info;
  return (
    <ProfileHeader
      {...props}
      showSave
      avatar={INSTITUTION}
      cover={cover}
      coverIsId={!!backgroundImage}
      bannerLayout={bannerLayout}
      backgroundUrl={backgroundUrl}
      slideshow={slideshow}
    >
      {showLocation && (
        <ItemPlaces item={props.item} alignSelf={bannerLayout ? 'flex-start' : 'center'} />
      )}
    </ProfileHeader>
  );
}

/**
 * Missing places count as an empty list and draw nothing. The id of each room serves as its key,
 * so ids must be unique within one item.
 */
type ItemPlacesProps = { item: DetailItem; alignSelf: 'flex-start' | 'center' };

/** Where an object takes place; each name leads to the floor plan. */
export const ItemPlaces = ({ item: { places = [] }, alignSelf }: ItemPlacesProps) =>
  places.map((room) => <PlaceListItem key={room.id} item={{ room }} alignSelf={alignSelf} />);
