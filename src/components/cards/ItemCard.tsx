/*
 * Shows a content object in a grid: picture, name and a line below it, with a save button and an
 * optional component at the bottom. ItemCard takes its width from the window, finds the poster and
 * passes the sizes to CardPicture. Texts measures the name to share out the lines below the
 * picture. A press goes to the caller's `onPress` or, without one, to `open`, which picks the way
 * by kind.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { OBJECT_KIND } from '../../app/constants';
import { featureCalls } from '../../app/featureCalls';
import { NavigationService } from '../../app/NavigationService';
import { getTextScale } from '../../platform/screen/textSize';
import { SaveButton } from '../buttons/SaveButton';
import { Touchable } from '../buttons/Touchable';
import { LargeText, MediumText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { atStart } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';
import { cardGrid } from './cardGrid';
import { CardPicture } from './CardPicture';
import type { ContentItem } from '../rows/contentItem';
import { NO_SLOP } from '../rows/rowStyles';
import { usePosterPdf } from '../rows/usePosterPdf';

type ItemCardProps = {
  item: ContentItem;
  onSavePressed?: () => void;
  /**
   * Null and undefined are shown as not saved.
   */
  isSaved?: boolean | null;
  /**
   * Also gives the name back the space at the right that is kept for the button.
   */
  hideSaveButton?: boolean;
  /** Gets the object's id, and replaces what the card opens. */
  onPress?: false | ((id: string) => void);
  /** Above the name. */
  preTitle?: string;
  BottomComponent?: ReactNode;
  /** As high as its texts. */
  autoHeight?: boolean;
  studioPosterPdf?: ContentItem['posterPdf'];
};

/**
 * People go through a feature call whose result is not waited for; other kinds open the detail
 * screen with the whole item as its parameter.
 */
function open(item: ContentItem) {
  if (item.kind === OBJECT_KIND.PERSON) void featureCalls.navigateToObject(item);
  else NavigationService.navigate({ screenName: 'detail', params: { item } });
}

/** A content object as a card, with its picture or its poster. */
export function ItemCard(props: ItemCardProps) {
  const { item, onPress, BottomComponent, autoHeight, hideSaveButton, isSaved } = props;
  const { posterPdf } = usePosterPdf(item.id, props.studioPosterPdf, item.type);
  const isLarge = !!item.params?.isLargeCard;
  const { columns, small, large } = cardGrid(useTheme().dimensions.width);
  const width = isLarge ? large : small;
  // Names side by side stand on one line; on phones a large card stands alone.
  const pictureHeight = isLarge && columns === 2 ? large / 2 : small;
  // The minimum height evens out cards that hold only texts. A bottom component, a poster or
  // `autoHeight` lets the card follow its content instead.
  const isFixed = !BottomComponent && !posterPdf.url && !autoHeight;
  // The save button and the bottom component stand outside the Touchable, so pressing them does
  // not open the card. The button is placed absolutely, with its top at the picture's height,
  // beside the name. The key makes a new CardPicture for another object, so nothing remembered
  // about the last picture carries over.
  return (
    <View style={[styles.card, { width, maxWidth: width }]}>
      <Touchable
        onPress={() => (onPress ? onPress(item.id ?? '') : open(item))}
        unstable_pressDelay={50}
      >
        <CardPicture
          key={item.id}
          item={item}
          posterUrl={posterPdf.url}
          isLarge={isLarge}
          style={{ width, height: pictureHeight }}
        />
        <View style={[styles.body, isFixed && styles.fixed]}>
          <Texts {...props} />
        </View>
      </Touchable>
      {!hideSaveButton && (
        <SaveButton
          isChecked={!!isSaved}
          onPress={() => props.onSavePressed?.()}
          buttonStyle={[styles.save, { top: pictureHeight }]}
          hitSlop={NO_SLOP}
        />
      )}
      {!!BottomComponent && <View style={styles.bottom}>{BottomComponent}</View>}
    </View>
  );
}

function Texts({ item, preTitle, hideSaveButton }: ItemCardProps) {
  const [subtitleLines, setSubtitleLines] = useState(1);
  // Halfway between one and two lines of the name, at the user's text size. At scale 1 that is
  // 31.5: a name 21 high has one line and leaves two for the subtitle, while one 42 high leaves
  // one.
  const oneAndAHalf = 1.5 * NAME_LINE * getTextScale();
  return (
    <>
      <View style={!hideSaveButton && styles.besideSave}>
        {!!preTitle && <MediumText text={preTitle} style={styles.subtitle} />}
        <LargeText
          text={item.name}
          numberOfLines={2}
          style={styles.name}
          // Both texts together have three lines.
          onLayout={({ nativeEvent: { layout } }) =>
            setSubtitleLines(layout.height > oneAndAHalf ? 1 : 2)
          }
        />
      </View>
      {!!item.subNameList && (
        <MediumText
          text={item.subNameList}
          numberOfLines={subtitleLines}
          style={[styles.subtitle, styles.subName]}
        />
      )}
    </>
  );
}

/**
 * The style and the measuring above both use it; a line height changed in the style alone would
 * make the count of lines wrong.
 */
const NAME_LINE = 21;

const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    marginLeft: spacing.l,
    marginBottom: spacing.l,
    borderRadius: 8,
    backgroundColor: Palette.WHITE,
    boxShadow: '0 4px 8px rgba(0, 0, 0, 0.1)',
  },
  body: { padding: spacing.m },
  /** A line above a long name needs more. */
  fixed: { minHeight: 100 },
  besideSave: { paddingRight: 25 },
  name: { lineHeight: NAME_LINE },
  subtitle: { ...atStart, lineHeight: 20, color: Palette.BLACK_54 },
  subName: { marginTop: spacing.xs, paddingRight: 25 },
  save: {
    position: 'absolute',
    right: 0,
    width: 44,
    height: 48,
    paddingTop: spacing.m,
    alignItems: 'flex-start',
    justifyContent: 'center',
  },
  bottom: { paddingHorizontal: spacing.m, paddingBottom: spacing.m },
});
