/*
 * Draws the disc that stands for a user: the photo if it can be had, otherwise initials, otherwise
 * an icon, the last two on a coloured ground. AvatarDisc makes that choice and leaves to its
 * callers which initials and which fallback colour it gets. AvatarPravik is the memoised form for
 * an account, with room for something on top.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { fixedSize } from '../../platform/screen/textSize';
import { Icon } from '../icons/Icon';
import { Image } from '../images/Image';
import { useMissingPicture } from '../images/useMissingPicture';
import { MediumText } from '../text/texts';
import { getBlackOrWhiteCalculated } from '../theme/colors';
import { Palette } from '../theme/palette';
import { fullNameOf, initialsOf, type AvatarUser } from './avatarLook';

type DiscProps = {
  userData: AvatarUser;
  size: number;
  initials: string;
  initialsFontSize: number;
  emptyColor: string;
  /** Where there are no initials. */
  icon?: string;
};

/** The photo, or the initials on the user's colour: also for a photo that can't be had right now. */
export function AvatarDisc(props: DiscProps) {
  const { userData, size, initials, initialsFontSize, emptyColor, icon = 'person' } = props;
  const { imageUrl, color } = userData;
  // Must stay above the early return for the photo, as hooks have to run in the same order on
  // every render. A reported load error leads on to the initials below.
  const { isMissing, onError } = useMissingPicture(imageUrl);
  const disc = { width: size, height: size, borderRadius: size / 2 };
  // The photo carries the full name as its alternative text, while the initials further down are
  // hidden from screen readers. Anything pressable around the disc therefore needs a label of its
  // own.
  if (imageUrl && !isMissing) {
    return (
      <Image
        source={{ uri: imageUrl }}
        alt={fullNameOf(userData) || undefined}
        onError={onError}
        style={{ ...disc, ...styles.photo }}
      />
    );
  }
  // An empty colour counts as none. The text colour is derived from the result, so it also suits
  // the fallback.
  const background = color || emptyColor;
  const textColor = getBlackOrWhiteCalculated(background);
  return (
    <View style={[styles.disc, disc, { backgroundColor: background }]}>
      {initials ? (
        <MediumText
          text={initials}
          numberOfLines={1}
          // The disc does not grow with the system's text size.
          allowFontScaling={false}
          aria-hidden
          style={{
            fontSize: fixedSize(initialsFontSize),
            lineHeight: fixedSize(initialsFontSize + 9),
            color: textColor,
          }}
        />
      ) : (
        <Icon name={icon} size={size * 0.6} color={textColor} />
      )}
    </View>
  );
}

type AvatarPravikProps = {
  userData: AvatarUser;
  size?: number;
  initialsFontSize?: number;
  containerStyle?: StyleProp<ViewStyle>;
  /** Drawn on top of the avatar. */
  renderChangeAvatar?: () => ReactNode;
};

/** The round avatar of an account; not pressable by itself. */
export const AvatarPravik = memo(function AvatarPravik(props: AvatarPravikProps) {
  // memo compares props by identity: userData that is changed in place is not drawn again, and a
  // renderChangeAvatar written inline makes the avatar render with every render of its parent.
  const { userData, size = 24, initialsFontSize = 14, containerStyle, renderChangeAvatar } = props;
  return (
    <View style={containerStyle}>
      <AvatarDisc
        userData={userData}
        size={size}
        initials={initialsOf(userData)}
        initialsFontSize={initialsFontSize}
        emptyColor={Palette.LIGHTGRAY}
      />
      {renderChangeAvatar?.()}
    </View>
  );
});

const styles = StyleSheet.create({
  photo: { backgroundColor: Palette.LIGHTGRAY1, overflow: 'hidden' },
  disc: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
