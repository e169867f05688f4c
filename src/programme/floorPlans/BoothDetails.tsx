/*
 * Shows the exhibitor of a stand on a floor plan, with a button to save it and one that leads to
 * its own page. BoothDetails decides between a notice, a spinner and the exhibitor; Exhibitor
 * draws the last of these and holds the hooks that need a real record.
 */
import { StyleSheet, View } from 'react-native';
import { OBJECT_KIND } from '../../app/constants';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { SaveButton } from '../../components/buttons/SaveButton';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { useImageUrlFromId } from '../../components/images/imageHooks';
import { AvatarDefault } from '../../components/people/AvatarDefault';
import { useIsSaved } from '../../components/rows/useIsSaved';
import { XLargeText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { FloorPlanPlace, PlaceDetails } from '../../content/queries/places';
import { navigateToObject } from '../../links/navigateToObject';
import { toggleFavoriteItem } from '../../personal/favoriteActions';
import { PlaceDetailsNoInfo } from './PlaceDetailsNoInfo';
import { usePlaceDetails } from './usePlaceDetails';

/** Who exhibits at a stand. */
export function BoothDetails({ data }: { data: FloorPlanPlace }) {
  // Called before the returns below, since React needs the same hooks in the same order at each
  // render.
  const details = usePlaceDetails(data);
  // Without an id there is nothing to wait for, so this comes before the spinner.
  if (!data.exhibitorId) return <PlaceDetailsNoInfo />;
  if (!details) return <ActivityIndicator />;
  // An id may lead to no record; the details then arrive without an exhibitor and the notice
  // shows.
  return details.exhibitor ? <Exhibitor item={details.exhibitor} /> : <PlaceDetailsNoInfo />;
}

/**
 * A component of its own, so that useIsSaved and useImageUrlFromId run with an existing item,
 * which BoothDetails cannot promise at its top.
 */
function Exhibitor({ item }: { item: NonNullable<PlaceDetails['exhibitor']> }) {
  const dispatch = useAppDispatch();
  const isSaved = useIsSaved(item);
  const { id, name } = item;
  const uri = useImageUrlFromId(item);
  return (
    <View style={styles.booth}>
      <View style={styles.row}>
        <AvatarDefault
          avatarSource={{ uri }}
          size={40}
          avatarIcon="domain"
          placeholderIconSize={30}
          placeholderIconTintColor={Palette.WHITE}
          placeholderIconBgColor={Palette.GRAY1}
          resizeMode="contain"
        />
        <XLargeText text={name} numberOfLines={2} style={styles.name} />
        <SaveButton
          isChecked={isSaved}
          onPress={() => void dispatch(toggleFavoriteItem({ item, forceFlag: !isSaved }))}
        />
      </View>
      <DefaultButton
        filled
        rounded
        title={translate('floorPlanViewExhibitorTitle')}
        onPress={() => void navigateToObject({ id, kind: OBJECT_KIND.INSTITUTION })}
        containerStyle={styles.button}
      />
    </View>
  );
}

/**
 * The name takes the width left between picture and save button, so a long one wraps instead of
 * pushing the button out.
 */
const styles = StyleSheet.create({
  booth: { gap: spacing.m, paddingHorizontal: spacing.l, paddingBottom: spacing.l },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  name: { flex: 1 },
  button: { alignSelf: 'flex-start' },
});
