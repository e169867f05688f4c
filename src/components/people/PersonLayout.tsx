/*
 * Lays out a person's page from one flat set of props: a cover, the avatar over its lower edge,
 * then name, subtitles, links and buttons, an HTML section and the caller's children. The page
 * component hands the whole props object to its parts, and each part picks out what it needs.
 * Nothing here keeps state: presses go back to the caller through callbacks, while theme and the
 * business card setting come from hooks.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';
import { useSelector } from 'react-redux';

import { translate } from '../../app/texts/TranslationService';
import { ButtonWithLeftIcon } from '../buttons/ButtonWithLeftIcon';
import { MenuButton } from '../buttons/MenuButton';
import { DetailSection } from '../cards/DetailSection';
import { HTMLWrapper } from '../html/HtmlWrapper';
import { ActivityIndicator } from '../icons/ActivityIndicator';
import { Icon } from '../icons/Icon';
import { Image } from '../images/Image';
import type { PictureSource } from '../images/imageSource';
import { UserLinks, type UserLink } from '../links/UserLinks';
import { DismissKeyboard } from '../screen/DismissKeyboard';
import { LargeText, XLargeText } from '../text/texts';
import { getBlackOrWhiteCalculated } from '../theme/colors';
import {
  besideColumn,
  coverBox,
  elevation,
  readableColumn,
  spacing,
  TOUCH_TARGET,
} from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { AvatarDefault } from './AvatarDefault';
import type { AvatarUser } from './avatarLook';
import { AvatarPersonal } from './AvatarPersonal';
import { AvatarPravik } from './AvatarPravik';
import { ChangeAvatarOverlay } from './ChangeAvatarOverlay';
import { getHasBusinessCards } from './profile/businessCards';
import type { Membership } from './profile/membershipTexts';
import { MyCard } from './profile/MyCard';
import { MyMembership } from './profile/MyMembership';

export type SubtitleButton = {
  /**
   * Also the React key of the button, so two visible buttons must not share a label.
   */
  label: string;
  icon: string;
  /**
   * The theme's primary colour when left out. The icon's black or white is worked out from
   * whichever colour applies.
   */
  color?: string;
  visible: boolean;
  disabled?: boolean;
  fontStyle?: StyleProp<TextStyle>;
  onPress: () => void;
};

export type PersonLayoutProps = {
  /** A shipped picture, or an address with `coverIsUri`. */
  cover?: PictureSource;
  /**
   * Has an effect only when `cover` is a string, which is then wrapped as `{ uri: cover }`.
   */
  coverIsUri?: boolean;
  /** Shows the buttons that change the cover and the avatar. */
  editMode?: boolean;
  onChangeCoverPress?: () => void;
  /**
   * Reaches the personal and the default avatar, but not the one drawn for `usePravikAvatar`.
   */
  onChangeAvatarPress?: () => void;
  /** The signed-in user's avatar; goes before `usePravikAvatar`, and that before `avatar`. */
  usePersonalAvatar?: boolean;
  /**
   * Counts only with a non-empty `firstName`; otherwise the page falls back to `avatar`, even if a
   * last name is there.
   */
  usePravikAvatar?: AvatarUser;
  avatar?: string | { uri?: string | null };
  avatarIsUri?: boolean;
  avatarIcon?: string;
  /**
   * Whatever is not 'square' is drawn rounded, also when this is left out.
   */
  avatarType?: 'rounded' | 'square';
  showMoreOptions?: boolean;
  /** The first one closes the sheet. */
  moreOptions?: string[];
  /**
   * Left out, it becomes -1, which is no option's index. An index of 0 is kept, since `??`
   * replaces just null and undefined.
   */
  moreOptionsDestructiveButtonIndex?: number;
  onHandleOptionPress?: (index: number) => void;
  /** Leaves out all between the avatar and the section of `info`. */
  hideInfo?: boolean;
  title?: string;
  /** Marks a contact of the signed-in user. */
  showContactIcon?: boolean;
  /**
   * Each of the three subtitles gets a line only if it has text: 'Chair', null, 'Oslo' gives two
   * lines with no gap between them.
   */
  subtitle?: string | null;
  subtitle2?: string | null;
  subtitle3?: string | null;
  /**
   * Not enough alone: the code also needs business cards to be switched on in the store.
   */
  showQrCode?: boolean;
  /**
   * Goes into the link behind the QR code and is used for nothing else here.
   */
  currentEventId?: string | null;
  links?: UserLink[];
  subtitleButtons?: SubtitleButton[];
  /**
   * While true, a spinner stands in for the buttons, whatever `subtitleButtons` holds.
   */
  subtitleButtonsLoading?: boolean;
  /** The signed-in user, whose membership shows. */
  userData?: Membership;
  /** HTML that a member wrote. */
  info?: string | null;
  /**
   * `info` needs this title as well: without it the HTML section is left out. The title also heads
   * the modal that the HTML wrapper gets.
   */
  infoTitle?: string;
  children?: ReactNode;
};

/** The page of every member's profile. */
export function PersonLayout(props: PersonLayoutProps) {
  const { hideInfo, info, infoTitle, children } = props;
  // The two modes use different component types, so React mounts everything below anew when
  // `editMode` changes. State that children keep inside themselves is lost then; it has to live
  // above this page to survive the switch.
  const Scroll = props.editMode ? DismissKeyboard : ScrollView;
  return (
    <Scroll showsVerticalScrollIndicator={false} keyboardShouldPersistTaps="handled">
      <Cover {...props} />
      <View style={styles.column}>
        <AvatarBand {...props} />
        {!hideInfo && <Person {...props} />}
        {!!info && !!infoTitle && (
          <DetailSection title={infoTitle} containerStyle={styles.section}>
            <HTMLWrapper html={info} writtenByUser previewMode modalTitle={infoTitle} />
          </DetailSection>
        )}
        {children}
      </View>
    </Scroll>
  );
}

function Cover({ cover, coverIsUri, editMode, onChangeCoverPress }: PersonLayoutProps) {
  const { width, height } = useTheme().dimensions;
  // A bare string becomes an image source only through `{ uri }`. Anything else, such as a shipped
  // picture, passes through as it is, and without a source just the grey background remains.
  const source = coverIsUri && typeof cover === 'string' ? { uri: cover } : cover;
  return (
    <View style={[coverBox(height), styles.cover]}>
      {!!source && <Image source={source} resizeMode="cover" style={styles.fill} />}
      {editMode && (
        <ChangeAvatarOverlay
          label={translate('profileSelectCover')}
          onPress={() => onChangeCoverPress?.()}
          style={[styles.changeCover, { right: besideColumn(width) + spacing.l }]}
        />
      )}
    </View>
  );
}

/**
 * The frame's negative top margin pulls the avatar up over the cover, so this band has to follow
 * the cover directly. The menu button is positioned absolutely, which keeps the avatar centred
 * whether or not the button shows.
 */
function AvatarBand(props: PersonLayoutProps) {
  const { showMoreOptions, moreOptions, onHandleOptionPress } = props;
  return (
    <View style={styles.band}>
      <View style={styles.frame}>
        <Avatar {...props} />
      </View>
      {showMoreOptions && (
        <MenuButton
          buttonIcon="more-horiz"
          color={Palette.BLACK_87}
          options={moreOptions}
          destructiveButtonIndex={props.moreOptionsDestructiveButtonIndex ?? NONE}
          handleOptionPress={(index) => onHandleOptionPress?.(index)}
          style={styles.menu}
        />
      )}
    </View>
  );
}

/**
 * Array indexes start at 0, so this value marks no option as destructive.
 */
const NONE = -1;
/**
 * Shared by the three avatars and by the frame's margin and radius below, so a change here keeps
 * them in step.
 */
const AVATAR = 120;

function Avatar(props: PersonLayoutProps) {
  const { usePersonalAvatar, usePravikAvatar, avatar = '', avatarIsUri } = props;
  const { editMode, onChangeAvatarPress } = props;
  // Spread into the personal and the default avatar so that both get the same editing props.
  const change = { editMode, onChangeAvatarPress };
  // The order of these checks is the precedence: the signed-in user's avatar wins over
  // `usePravikAvatar`, and the default one takes what is left.
  if (usePersonalAvatar) {
    return <AvatarPersonal disabled size={AVATAR} initialsFontSize={44} {...change} />;
  }
  if (usePravikAvatar?.firstName) {
    return <AvatarPravik userData={usePravikAvatar} size={AVATAR} initialsFontSize={44} />;
  }
  return (
    <AvatarDefault
      size={AVATAR}
      rounded={props.avatarType !== 'square'}
      avatarSource={avatarIsUri && typeof avatar === 'string' ? { uri: avatar } : avatar}
      avatarIcon={props.avatarIcon}
      placeholderIconSize={143}
      {...change}
    />
  );
}

function Person(props: PersonLayoutProps) {
  const { title = '', showContactIcon, subtitle, subtitle2, subtitle3, links, userData } = props;
  // Called on every render, ahead of the `showQrCode` test, because a hook must not be called
  // conditionally.
  const hasCards = useSelector(getHasBusinessCards);
  return (
    <View style={styles.person}>
      <View style={styles.nameLine}>
        <XLargeText role="heading" aria-level={2} text={title} style={styles.middle} />
        {showContactIcon && (
          <Icon
            type="material-community"
            name="account-multiple-outline"
            accessibilityLabel="Contact"
          />
        )}
      </View>
      {[subtitle, subtitle2, subtitle3].map(
        (text, index) =>
          !!text && <LargeText key={index} text={text} style={[styles.middle, styles.subtitle]} />,
      )}
      {props.showQrCode && hasCards && (
        <MyCard
          onlyQRCode
          showSubtitle
          eventId={props.currentEventId}
          containerStyle={styles.card}
        />
      )}
      <UserLinks data={links} inLine />
      <SubtitleButtons {...props} />
      {!!userData && <MyMembership userData={userData} />}
    </View>
  );
}

function SubtitleButtons({ subtitleButtons = [], subtitleButtonsLoading }: PersonLayoutProps) {
  const { primary } = useTheme().colors;
  // Comes before the filter, so the spinner shows even when no button would be visible. Its fixed
  // height keeps the content below from jumping much once the buttons arrive.
  if (subtitleButtonsLoading) return <ActivityIndicator style={styles.loading} />;
  const shown = subtitleButtons.filter(({ visible }) => visible);
  // Without this an empty row would still take up its vertical padding.
  if (!shown.length) return null;
  return (
    <View style={styles.buttons}>
      {shown.map(({ label, icon, color = primary, disabled, fontStyle, onPress }) => (
        <ButtonWithLeftIcon
          key={label}
          title={label}
          bgColor={color}
          iconName={icon}
          iconType="material-community"
          iconColor={getBlackOrWhiteCalculated(color)}
          iconContainerSameBackgroundColor
          disabled={disabled}
          fontStyle={fontStyle}
          onPress={onPress}
          containerStyle={styles.button}
        />
      ))}
    </View>
  );
}

/**
 * Width of the white ring around the avatar. The framed box is 120 + 2 * 4 = 128 high and moves up
 * by 120 / 2 + 4 = 64, exactly half, so the avatar's centre lies on the cover's lower edge.
 */
const FRAME = 4;

const styles = StyleSheet.create({
  fill: { width: '100%', height: '100%' },
  cover: { backgroundColor: Palette.LIGHTGRAY3 },
  // Clear of the avatar, which stands over the middle of the lower edge.
  changeCover: { position: 'absolute', bottom: spacing.l },
  column: { ...readableColumn, paddingHorizontal: spacing.l, paddingBottom: spacing.xxl },
  band: { alignItems: 'center' },
  frame: {
    marginTop: -(AVATAR / 2 + FRAME),
    padding: FRAME,
    borderRadius: AVATAR,
    backgroundColor: Palette.WHITE,
  },
  menu: {
    position: 'absolute',
    top: spacing.s,
    right: 0,
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    borderRadius: TOUCH_TARGET / 2,
    justifyContent: 'center',
    backgroundColor: Palette.WHITE,
    ...elevation.card,
  },
  person: { alignItems: 'center', gap: spacing.xs, paddingTop: spacing.m },
  nameLine: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  middle: { flexShrink: 1, maxWidth: '100%', textAlign: 'center' },
  subtitle: { color: Palette.BLACK_60, lineHeight: 24 },
  card: { paddingVertical: spacing.m },
  // As high as the two rows of buttons that mostly follow.
  loading: { flexGrow: 0, height: 2 * 40 + spacing.s + spacing.m },
  buttons: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    gap: spacing.s,
    paddingVertical: spacing.m,
  },
  button: { flex: 1, width: 'auto' },
  section: { paddingTop: spacing.l },
});
