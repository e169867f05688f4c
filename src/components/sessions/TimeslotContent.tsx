/*
 * Draws the inner part of a programme row from the same props that TimeslotItem receives. It
 * returns a fragment, so picture, title, subtitles and icons become direct children of the row's
 * content view and stack there. Parts without data draw nothing and take no room.
 */
import { Platform, StyleSheet, Text, View } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { Icon } from '../icons/Icon';
import { ImageWithId } from '../images/ImageWithId';
import { TagIcon } from '../images/TagIcon';
import { MediumText } from '../text/texts';
import { getBlackOrWhiteCalculated, getReadableColor } from '../theme/colors';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { atStart, textStyles } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';
import { NowBadge } from './NowBadge';
import type { TimeslotItemProps } from './TimeslotItem';
import { usePosterPdf } from '../rows/usePosterPdf';

/**
 * `highlighted` is a colour, not a flag; empty or missing, it leaves the line in its usual colour.
 */
export type Subtitle = { text: string; highlighted?: string };

/** What a session is called, who and where, and its icons. */
export function TimeslotContent(props: TimeslotItemProps) {
  const { image, subtitles = [], subtitleObjects = [], subtitleStyle } = props;
  // Plain strings come first, then the objects. Empty texts stay in the list and are skipped when
  // drawn: 'A', '' and 'B' show two lines, with keys 0 and 2.
  const lines: Subtitle[] = [...subtitles.map((text) => ({ text })), ...subtitleObjects];
  return (
    <>
      {!!image && (
        <ImageWithId id={image} maintainAspectRatio resizeMode="contain" style={styles.image} />
      )}
      <Title {...props} />
      {lines.map(
        ({ text, highlighted }, index) =>
          !!text && (
            <MediumText
              key={index}
              text={text}
              style={[
                styles.subtitle,
                subtitleStyle,
                !!highlighted && { color: getReadableColor(highlighted) },
              ]}
            />
          ),
      )}
      <Icons {...props} />
    </>
  );
}

/**
 * Three lines at most, but no limit while the badge stands in the text. The badge gets a
 * `textStyle`, which switches off its own colour choice, so the readable colour is worked out here
 * again; `nowStyle` comes after it and can replace it.
 */
function Title({ title, isNow, titleStyle, nowStyle }: TimeslotItemProps) {
  const { contrast } = useTheme().colors;
  return (
    <Text numberOfLines={isNow ? undefined : 3} style={[styles.title, titleStyle]}>
      {isNow && (
        // In the line itself, so that the title goes on beside it and below.
        <NowBadge
          value={translate('now').toUpperCase()}
          size={20}
          style={styles.now}
          textStyle={[styles.nowWord, { color: getBlackOrWhiteCalculated(contrast) }, nowStyle]}
        />
      )}
      {title}
    </Text>
  );
}

function Icons({ icons = [], timeslotId, studioPosterPdf, type }: TimeslotItemProps) {
  const { posterPdf } = usePosterPdf(timeslotId, studioPosterPdf, type);
  // An address alone is not enough: the poster's own setting must also allow the icon.
  const hasPoster = !!posterPdf.url && posterPdf.displayPosterIcons;
  // Returning null matters because the icon line has a least height and a margin, which would
  // leave a gap below the subtitles.
  if (!icons.length && !hasPoster) return null;
  return (
    <View style={styles.icons}>
      {icons.map((icon, index) => (
        <TagIcon key={index} icon={icon} />
      ))}
      {hasPoster && <PosterIcon />}
    </View>
  );
}

/**
 * Sits on the theme's primary colour, unlike the badge, which uses `contrast`.
 */
function PosterIcon() {
  const { primary } = useTheme().colors;
  return (
    <View style={[styles.poster, { backgroundColor: primary }]}>
      <Icon name="description" size={16} color={getBlackOrWhiteCalculated(primary)} />
    </View>
  );
}

const styles = StyleSheet.create({
  image: { height: 36, marginBottom: spacing.s },
  title: { ...textStyles.largeTextSemibold, lineHeight: 22 },
  now: {
    height: 20,
    // Browsers put the badge's word on the line, phones its lower edge.
    top: Platform.select({ web: -2, default: 4 }),
    paddingHorizontal: spacing.xs,
    marginRight: spacing.s,
  },
  nowWord: { ...textStyles.extraSmallText, fontWeight: '500' },
  subtitle: { ...atStart, lineHeight: 20, marginTop: spacing.xs, color: Palette.BLACK_54 },
  icons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: spacing.xs,
    minHeight: 24,
    marginTop: spacing.s,
    // The icons bring a margin on either side.
    marginLeft: -spacing.s,
  },
  poster: {
    width: 24,
    height: 24,
    marginHorizontal: spacing.s,
    borderRadius: radii.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
