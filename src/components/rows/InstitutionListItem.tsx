/*
 * Draws an institution's row: its logo, its name and, if there is one, a second line, with a press
 * that opens the institution. What concerns saving passes through untouched to `SavableRow`. The
 * logo has three outcomes: the picture, an icon in its place, or nothing.
 */
import { StyleSheet, View } from 'react-native';
import { featureCalls } from '../../app/featureCalls';
import { Icon } from '../icons/Icon';
import { ImageWithId } from '../images/ImageWithId';
import { LargeText, MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { radii } from '../theme/layout';
import { Palette } from '../theme/palette';
import type { ContentItem } from './contentItem';
import { rowStyles } from './rowStyles';
import { SavableRow, type SaveProps } from './SavableRow';

type InstitutionListItemProps = SaveProps & {
  item: ContentItem;
  /** Draws nothing where the logo is missing. */
  hidePlaceholders?: boolean;
  /** Colour of the texts. */
  highlighted?: string;
};

export function InstitutionListItem(props: InstitutionListItemProps) {
  // Whatever is not taken out here ends up on `SavableRow`, so a new prop meant for this row must
  // be named here too.
  const { item, hidePlaceholders, highlighted, ...save } = props;
  // An empty `highlighted` gives no colour object, and the texts keep their own colour.
  const color = highlighted && { color: getReadableColor(highlighted) };
  // `hideLogoFromList` leaves out the whole `Logo`, placeholder included; `hidePlaceholders` only
  // matters when a picture is lacking.
  return (
    <SavableRow {...save} onPress={() => void featureCalls.navigateToObject(item)}>
      {!item.params?.hideLogoFromList && (
        <Logo image={item.image} hidePlaceholder={hidePlaceholders} />
      )}
      <View style={rowStyles.texts}>
        <LargeText text={item.name} style={color} />
        {!!item.subNameList && (
          <MediumText text={item.subNameList} style={[rowStyles.secondLine, color]} />
        )}
      </View>
    </SavableRow>
  );
}

function Logo({ image, hidePlaceholder }: { image?: string | null; hidePlaceholder?: boolean }) {
  // Becomes `false` when hidden, which React draws as nothing. It serves both an item without an
  // image id and, as `instead`, an id that yields no picture.
  const placeholder = !hidePlaceholder && (
    <View style={[styles.logo, styles.placeholder]}>
      <Icon name="domain" size={30} color={Palette.WHITE} />
    </View>
  );
  if (!image) return placeholder;
  return <ImageWithId id={image} resizeMode="contain" instead={placeholder} style={styles.logo} />;
}

/**
 * The icon of 30 sits centred in the same 40 by 40 box as a logo, so names line up either way.
 */
const styles = StyleSheet.create({
  logo: { width: 40, height: 40, borderRadius: radii.s },
  placeholder: { alignItems: 'center', justifyContent: 'center', backgroundColor: Palette.GRAY1 },
});
