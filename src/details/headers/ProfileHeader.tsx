/*
 * Lays out the top of a profile in one of two forms. The usual form has a cover, a picture that
 * overlaps it, and centred names. The banner form drops the picture, aligns the names to the start
 * and moves the subtitle and children below the buttons and the note. The parts receive the same
 * props as the whole, so each decides from bannerLayout what to draw. One note object feeds both
 * the button and the preview, which keeps the two in step after an edit.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OBJECT_KIND } from '../../app/constants';
import { SaveAction } from '../../components/buttons/SaveAction';
import { Touchable } from '../../components/buttons/Touchable';
import { Image, type ImageProps } from '../../components/images/Image';
import { ImageCarousel, type ImageCarouselProps } from '../../components/images/ImageCarousel';
import { getSlideshowRatio } from '../../components/images/imageHooks';
import { ImageAssets } from '../../components/images/ImageAssets';
import type { PictureSource } from '../../components/images/imageSource';
import { ImageWithId } from '../../components/images/ImageWithId';
import { AvatarDefault } from '../../components/people/AvatarDefault';
import { useIsSaved } from '../../components/rows/useIsSaved';
import { LargeText, XLargeText } from '../../components/text/texts';
import { coverBox, readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { DetailItem } from '../../content/queries/detailItem';
import { navigateToUrl } from '../../links/navigateToUrl';
import { NotesPreview } from '../../personal/noteEditor/NotesPreview';
import { useItemNote } from '../../personal/noteEditor/useItemNote';
import { NoteAction } from './NoteAction';

/**
 * What stands in for a missing picture, and how the picture is shaped. Only the icon is required;
 * Picture fills in the colours and the size that are left out.
 */
type Avatar = {
  icon: string;
  isSquare?: boolean;
  resizeMode?: ImageProps['resizeMode'];
  backgroundColor?: string;
  tintColor?: string;
  iconSize?: number;
};

export type ProfileHeaderProps = {
  item: DetailItem;
  avatar: Avatar;
  /** A shipped picture, or the id of one of the event's. */
  cover: PictureSource;
  /**
   * Tells how to read cover: true makes it the id given to ImageWithId, false makes it a source
   * that Image draws directly. The two must be set together.
   */
  coverIsId: boolean;
  /** A banner with the name below it, instead of a picture in the middle. */
  bannerLayout?: boolean;
  /** Where the banner leads. */
  backgroundUrl?: string | null;
  slideshow?: readonly { _id: string | null; url: string | null }[] | null;
  /** The buttons that save the object and write a note. */
  showSave?: boolean;
  onSave: () => void;
  /** Below the subtitle. */
  children?: ReactNode;
};

/** The top of a person's or an institution's details. */
export function ProfileHeader(props: ProfileHeaderProps) {
  // showSave is off unless asked for, and it governs the save and note buttons together.
  const { item, bannerLayout, slideshow, showSave = false, onSave, children } = props;
  // Called once here instead of in each part, so that a text saved through the button also appears
  // in the preview. The preview itself is drawn only for a person.
  const note = useItemNote(item);
  const isSaved = useIsSaved(item);
  // Built once and placed once: inside the names in the usual form, or in the block below in the
  // banner form. It is false when there is no subNameDetail, which React draws as nothing.
  const subtitle = !!item.subNameDetail && (
    <LargeText
      text={item.subNameDetail}
      style={[styles.subtitle, !bannerLayout && styles.middle]}
    />
  );
  // The order matters for the look: Picture must directly follow Cover, because its negative top
  // margin pulls it up over whatever comes before it.
  return (
    <View>
      <Cover {...props} />
      {!bannerLayout && <Picture {...props} />}
      <View style={[styles.names, bannerLayout && styles.withBanner]}>
        <XLargeText
          role="heading"
          aria-level={2}
          text={item.name}
          style={!bannerLayout && styles.middle}
        />
        {!bannerLayout && subtitle}
        {!bannerLayout && children}
      </View>
      {showSave && (
        <View style={styles.buttons}>
          <SaveAction isSaved={isSaved} onSave={onSave} />
          <NoteAction note={note} />
        </View>
      )}
      {item.kind === OBJECT_KIND.PERSON && (
        <NotesPreview
          showAddNote={false}
          content={note.text}
          onEdit={note.edit}
          style={styles.note}
        />
      )}
      {bannerLayout && (
        <View style={styles.below}>
          {subtitle}
          {children}
        </View>
      )}
      {!!slideshow?.length && <Slideshow slides={slideshow} />}
    </View>
  );
}

/**
 * The wide picture at the top, which can be pressed only when it is a banner with somewhere to
 * lead.
 */
function Cover(props: ProfileHeaderProps) {
  const { cover, coverIsId, bannerLayout, backgroundUrl, item } = props;
  const { height } = useTheme().dimensions;
  // In the banner form an empty cover takes up no space at all. The usual form goes on, since the
  // avatar needs something to overlap.
  if (bannerLayout && !cover) return null;
  // Both conditions are needed: a backgroundUrl outside the banner form does not make a link. The
  // same flag disables the press, which is what the non-null assertion on backgroundUrl in onPress
  // relies on.
  const isLink = !!bannerLayout && !!backgroundUrl;
  // The role and the label follow isLink, so a cover that leads nowhere is not announced as a
  // link. An id goes through ImageWithId, which is given the default cover as its substitute; any
  // other source is drawn as it is.
  return (
    <Touchable
      disabled={!isLink}
      role={isLink ? 'link' : 'presentation'}
      aria-label={isLink ? (item.name ?? '') : undefined}
      pressedOpacity={0.8}
      onPress={() => void navigateToUrl(backgroundUrl!, item.name ?? '')}
      style={[coverBox(height), styles.cover]}
    >
      {coverIsId ? (
        <ImageWithId
          id={String(cover)}
          resizeMode="cover"
          style={styles.fill}
          instead={<Image source={ImageAssets.defaultCover} style={styles.fill} />}
        />
      ) : (
        <Image source={cover} resizeMode="cover" style={styles.fill} />
      )}
    </Touchable>
  );
}

/**
 * Avatar values that are left out fall back here. PERSON sets only an icon, so it gets a white
 * ground, a light grey tint and size 143, while the 120 of INSTITUTION wins over that 143.
 */
const Picture = ({ item, avatar }: ProfileHeaderProps) => (
  <AvatarDefault
    avatarSource={item.avatar ? { uri: item.avatar } : ''}
    rounded={!avatar.isSquare}
    avatarIcon={avatar.icon}
    resizeMode={avatar.resizeMode}
    placeholderIconBgColor={avatar.backgroundColor ?? Palette.WHITE}
    placeholderIconTintColor={avatar.tintColor ?? Palette.LIGHTGRAY}
    placeholderIconSize={avatar.iconSize ?? 143}
    containerStyle={styles.avatar}
  />
);

/**
 * Callers may set only these two carousel options; looping and the interval stay fixed here.
 */
type SlideshowProps = { slides: NonNullable<ProfileHeaderProps['slideshow']> } & Pick<
  ImageCarouselProps,
  'openFullScreenImageViewerOnTap' | 'showPagination'
>;

export function Slideshow({ slides, ...view }: SlideshowProps) {
  // Slides may lack an _id, so null becomes an empty string before the items reach the carousel. A
  // null url is passed on unchanged.
  const items = slides.map(({ _id, url }) => ({ _id: _id ?? '', url }));
  // One ratio is worked out from the whole list and used for the carousel, so the slides share a
  // frame.
  const aspectRatio = getSlideshowRatio(items);
  return (
    <View style={styles.slideshow}>
      <ImageCarousel loop interval={5000} items={items} aspectRatio={aspectRatio} {...view} />
    </View>
  );
}

/**
 * The -60 on avatar lifts the picture over the lower edge of the cover. In the names row
 * withBanner comes later in the style array than names, so its stretch replaces the centring.
 */
const styles = StyleSheet.create({
  fill: { width: '100%', height: '100%' },
  cover: { overflow: 'hidden', backgroundColor: Palette.LIGHTGRAY3 },
  avatar: { alignSelf: 'center', marginTop: -60 },
  names: {
    ...readableColumn,
    alignItems: 'center',
    paddingHorizontal: spacing.l,
    paddingTop: spacing.m,
  },
  withBanner: { alignItems: 'stretch' },
  middle: { maxWidth: '100%', textAlign: 'center' },
  subtitle: { color: Palette.GRAY3, marginTop: spacing.xs },
  buttons: {
    flexDirection: 'row',
    gap: spacing.s,
    ...readableColumn,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.l,
  },
  below: {
    ...readableColumn,
    paddingHorizontal: spacing.l,
    paddingBottom: spacing.l,
    gap: spacing.s,
  },
  note: { ...readableColumn, paddingHorizontal: spacing.l, paddingBottom: spacing.l },
  slideshow: { ...readableColumn, marginBottom: spacing.l },
});
