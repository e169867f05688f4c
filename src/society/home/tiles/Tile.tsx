/*
 * Draws one tile: a touchable face with a picture and, for events, a strip with the name, plus the
 * options menu and the unread badge as siblings on top. A tap calls onPress, loads the opening
 * code, opens the tile and ends with onNavigationEnd, whether or not that worked. The picture
 * reports through onPictureEnd when it has loaded or failed, which the parent counts to decide
 * when pictures further down may load. Tile is memoised, so callbacks that keep their identity
 * spare it renders.
 */
import { memo, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { isEventInstalled } from '../../../app/selectors';
import { holdIdleTasks } from '../../../app/hooks/whenIdle';
import type { AppState } from '../../../app/store';
import { TILE_KIND } from '../../../app/tiles';
import { Badge } from '../../../components/buttons/Badge';
import { Touchable } from '../../../components/buttons/Touchable';
import { Icon } from '../../../components/icons/Icon';
import { Image } from '../../../components/images/Image';
import { useMissingPicture } from '../../../components/images/useMissingPicture';
import { LargeText, SmallText } from '../../../components/text/texts';
import { isDark } from '../../../components/theme/colorMath';
import { getReadableColor } from '../../../components/theme/colors';
import { radii, spacing, TOUCH_TARGET } from '../../../components/theme/layout';
import { Palette } from '../../../components/theme/palette';
import { FONT_FAMILY_CABIN_MEDIUM } from '../../../components/theme/textStyles';
import { makeStyles, useTheme } from '../../../components/theme/ThemeProvider';
import { getInstallation } from '../../../content/installing/installationsState';
import type { SocietyColors, SocietyGridEntry } from '../../societyState';
import { EventOptionsButton } from './EventOptionsButton';
import { InstallationStatus } from './InstallationStatus';
import { pictureOf } from './tileLayout';

type TileProps = {
  data: SocietyGridEntry;
  /** Least height of the strip with an event's name. */
  infoHeight?: number;
  /**
   * Called at the tap, before the code for opening is loaded, so the parent can cover the home
   * during that time as well.
   */
  onPress?: () => void;
  onOptionPress?: () => void;
  /** Whatever the tile started has ended. */
  onNavigationEnd?: () => void;
  /**
   * Becomes the testID of the touchable face.
   */
  screenshotsButtonId?: string;
  /** Its picture leaves the network to others. */
  isWaiting?: boolean;
  /** The picture is there, or can't be had. */
  onPictureEnd?: () => void;
};

/** An event, or something else that the society offers. */
export const Tile = memo(function Tile(props: TileProps) {
  const { data, onPress, onNavigationEnd } = props;
  // Strip and menu share this height, so the button is centred beside the name. Given 56 it
  // becomes 68, 70 stays 70, 72 becomes 82 and 90 stays 90.
  const infoHeight = roomForNames(props.infoHeight);
  const styles = useStyles();
  const isEvent = data.kind === TILE_KIND.EVENT;
  // Decides both whether the menu is drawn and whether the strip leaves space for it on the right.
  const isInstalled = useSelector((state: AppState) => isEventInstalled(state, data.id));
  const press = async () => {
    onPress?.();
    // Held from before the import until the tile is open, so idle work doesn't compete with the
    // tap.
    const endOpening = holdIdleTasks();
    try {
      const { openTile } = await import('./openTile');
      await openTile(data);
    } finally {
      // In the finally block because a failed import or opening would otherwise leave the idle
      // tasks held.
      endOpening();
    }
  };
  return (
    <View style={styles.tile}>
      <Touchable
        onPress={() => void press().finally(onNavigationEnd)}
        unstable_pressDelay={50}
        style={styles.face}
        aria-label={isEvent ? undefined : data.name}
        testID={props.screenshotsButtonId}
      >
        <Picture
          key={pictureOf(data)}
          data={data}
          hasName={isEvent}
          isWaiting={props.isWaiting}
          onEnd={props.onPictureEnd}
        />
        {isEvent && <Strip data={data} minHeight={infoHeight} hasMenu={isInstalled} />}
      </Touchable>
      {isInstalled && <Options {...props} infoHeight={infoHeight} />}
      {!!data.unreadCount && <Badge value={data.unreadCount} style={styles.badge} />}
    </View>
  );
});

/** Strips of this height have room for larger letters. */
const ROOMY = 72;

/** Names of two lines keep their distance, and the strips beside them their height. */
const roomForNames = (height = 56) => Math.max(height, height >= ROOMY ? 82 : 68);

type PictureProps = {
  data: SocietyGridEntry;
  /**
   * True for events, whose strip tells the name. Other tiles show their name in the picture's
   * place until the picture has loaded, and keep it if none comes.
   */
  hasName: boolean;
  isWaiting?: boolean;
  onEnd?: () => void;
};

function Picture({ data, hasName, isWaiting, onEnd }: PictureProps) {
  const styles = useStyles();
  // Starts afresh for a new picture, since Tile uses the address as this component's key and so
  // mounts it anew.
  const [isLoaded, setIsLoaded] = useState(false);
  const uri = pictureOf(data);
  const { isMissing, onError } = useMissingPicture(uri);
  // An event without a picture gives up this area, and its strip grows over the whole face.
  if (hasName && !uri) return null;
  return (
    <View style={[styles.picture, hasName && !isLoaded && !isMissing && styles.waiting]}>
      {/* The picture says what the tile is. */}
      {!hasName && !isLoaded && (
        <View style={styles.nameOnly}>
          <LargeText text={data.name} numberOfLines={3} style={[styles.name, styles.centred]} />
        </View>
      )}
      {hasName && isMissing && (
        <View style={styles.missing}>
          <Icon name="calendar-star" type="material-community" size={48} color={Palette.BLACK_22} />
        </View>
      )}
      {!!uri && !isMissing && !isWaiting && (
        <Image
          source={{ uri }}
          // The platform's own view starts quicker; on iOS it would keep no pictures.
          forceUseRNImage={Platform.OS !== 'ios'}
          onLoad={() => {
            // Takes away the name of a tile that isn't an event, or the grey ground behind an
            // event's picture.
            setIsLoaded(true);
            onEnd?.();
          }}
          onError={() => {
            // A failure ends the wait as well: if it went unreported, the parent's count could
            // stay below the number of pictures in sight and hold back those further down. While
            // isWaiting is set no image is mounted, so neither handler runs.
            onError();
            onEnd?.();
          }}
          style={[StyleSheet.absoluteFill, styles.image]}
          customStyle={styles.clear}
        />
      )}
    </View>
  );
}

type StripProps = { data: SocietyGridEntry; minHeight: number; hasMenu: boolean };

/**
 * The lower part of an event's tile. Its height is a minimum, so longer content can stretch it,
 * and the second line belongs to the installation's progress or error while there is one that
 * isn't merely awaited.
 */
function Strip({ data, minHeight, hasMenu }: StripProps) {
  const styles = useStyles();
  const installation = useSelector((state: AppState) => getInstallation(state, data.id));
  // The height has already been through roomForNames: a given 71 arrives as 71 and keeps the small
  // letters, a given 72 arrives as 82 and gets the large ones.
  const isRoomy = minHeight >= ROOMY;
  const subtitleStyle = [styles.subtitle, isRoomy && styles.largeSubtitle];
  return (
    <View
      style={[
        styles.strip,
        { minHeight },
        !pictureOf(data) && styles.whole,
        hasMenu && styles.besideMenu,
      ]}
    >
      <LargeText
        text={data.name}
        numberOfLines={2}
        style={[styles.name, isRoomy && styles.largeName]}
      />
      {installation && !installation.isAwaited ? (
        <InstallationStatus installation={installation} style={subtitleStyle} />
      ) : (
        !!data.subtitle && (
          <SmallText text={data.subtitle} numberOfLines={1} style={subtitleStyle} />
        )
      )}
    </View>
  );
}

/**
 * Lies over the strip but outside the touchable face, so pressing the button doesn't open the tile
 * too. With box-none the surrounding view takes no touches itself, and taps beside the button
 * still reach the face.
 */
function Options({ data, infoHeight, onOptionPress, onNavigationEnd }: TileProps) {
  const styles = useStyles();
  // The icon goes by the background alone, black or white, and not by the society's text colour.
  const { multiTileBackground } = useTheme().colors;
  return (
    <View style={[styles.options, { height: infoHeight }]} pointerEvents="box-none">
      <EventOptionsButton
        data={data}
        color={isDark(multiTileBackground) ? Palette.WHITE : Palette.BLACK}
        onOptionPress={onOptionPress}
        onNavigationEnd={onNavigationEnd}
      />
    </View>
  );
}

/** The society sets both colours, which need not go together. */
const textOn = ({ multiTileText, multiTileBackground }: SocietyColors) =>
  getReadableColor(multiTileText, multiTileBackground);

/**
 * The name's style serves the strip and the name shown in place of a picture, so a change to it
 * affects both. The space beside the menu keeps long names from running under the button.
 */
const useStyles = makeStyles(({ colors }) => ({
  tile: { flex: 1 },
  // Not around it: that would cut off the mark of the keyboard's focus.
  face: {
    flex: 1,
    borderRadius: radii.s,
    overflow: 'hidden',
    backgroundColor: colors.multiTileBackground,
  },
  picture: { flex: 1 },
  image: { height: '100%' },
  clear: { backgroundColor: Palette.TRANSPARENT },
  waiting: { backgroundColor: Palette.LIGHTGRAY2 },
  missing: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.LIGHTGRAY1,
  },
  nameOnly: { flex: 1, justifyContent: 'center', padding: spacing.m },
  centred: { textAlign: 'center' },
  strip: {
    justifyContent: 'center',
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
  },
  whole: { flex: 1 },
  besideMenu: { paddingRight: TOUCH_TARGET - spacing.xs },
  name: {
    fontFamily: FONT_FAMILY_CABIN_MEDIUM,
    fontSize: 16,
    lineHeight: 19,
    color: textOn(colors),
  },
  subtitle: { lineHeight: 14, color: textOn(colors) },
  largeName: { fontSize: 19, lineHeight: 24 },
  largeSubtitle: { fontSize: 14, lineHeight: 18 },
  options: { position: 'absolute', right: spacing.s, bottom: 0, justifyContent: 'center' },
  badge: {
    position: 'absolute',
    top: spacing.s,
    right: spacing.s,
    backgroundColor: Palette.RED,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Palette.WHITE,
  },
}));
