import { StyleSheet, View } from 'react-native';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { PlaceListItem } from '../../components/rows/PlaceListItem';
import { useFavoriteUpdater } from '../../components/rows/useFavoriteUpdater';
import { XLargeText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import type { DetailItem } from '../../content/queries/detailItem';
import { toggleFavoriteItem } from '../../personal/favoriteActions';

/** The sponsor's name, where it stands, and the button that saves it. */
export function SponsorHeading({ institution }: { institution: DetailItem }) {
  const dispatch = useAppDispatch();
  useFavoriteUpdater(institution);
  const isSaved = !!institution.isFavorite;
  return (
    <View style={styles.heading}>
      <View style={styles.row}>
        <XLargeText role="heading" text={institution.name} style={styles.name} />
        <DefaultButton
          title={translate(isSaved ? 'savedButton' : 'saveButton')}
          icon={isSaved ? 'bookmark-check' : 'bookmark-outline'}
          filled={isSaved}
          aria-pressed={isSaved}
          onPress={() => void dispatch(toggleFavoriteItem({ item: institution }))}
        />
      </View>
      <PlaceListItem item={institution} alignSelf="flex-start" />
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { gap: spacing.m },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.l },
  name: { flex: 1 },
});
