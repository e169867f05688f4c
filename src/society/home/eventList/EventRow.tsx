/*
 * Draws one event of the list: a round picture, name and subtitle that open the event together,
 * and a button with further options. Opening is left to the screen. The options report through
 * setIsBusy, so the screen can cover itself while one of them navigates.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '../../../components/buttons/Touchable';
import { Icon } from '../../../components/icons/Icon';
import { Image } from '../../../components/images/Image';
import { useMissingPicture } from '../../../components/images/useMissingPicture';
import { LargeText, MediumText } from '../../../components/text/texts';
import { spacing } from '../../../components/theme/layout';
import { Palette } from '../../../components/theme/palette';
import { FONT_FAMILY_CABIN_MEDIUM } from '../../../components/theme/textStyles';
import type { EventListEntry } from '../../societyState';
import { EventOptionsButton } from '../tiles/EventOptionsButton';

type EventRowProps = {
  event: EventListEntry;
  onPress: (event: EventListEntry) => void;
  setIsBusy: (isBusy: boolean) => void;
};

export const EventRow = memo(function EventRow({ event, onPress, setIsBusy }: EventRowProps) {
  // The picture's address may be absent or fail to load; both end in the icon on a gray disc.
  const { isMissing, onError } = useMissingPicture(event.webIcon);
  // The options button stands beside the touchable and not within it, so each has its own touch
  // area. Option index 0 clears the busy flag; a higher one raises the overlay, which stays until
  // navigation ends.
  return (
    <View style={styles.row}>
      <Touchable onPress={() => onPress(event)} unstable_pressDelay={50} style={styles.event}>
        {event.webIcon && !isMissing ? (
          <Image source={{ uri: event.webIcon }} onError={onError} style={styles.picture} />
        ) : (
          <View style={[styles.picture, styles.noPicture]}>
            <Icon name="event" color={Palette.WHITE} />
          </View>
        )}
        <View style={styles.texts}>
          <LargeText text={event.name} numberOfLines={2} style={styles.name} />
          {!!event.subtitle && (
            <MediumText text={event.subtitle} numberOfLines={2} style={styles.subtitle} />
          )}
        </View>
      </Touchable>
      <EventOptionsButton
        data={event}
        onOptionPress={(index) => setIsBusy(index > 0)}
        onNavigationEnd={() => setIsBusy(false)}
      />
    </View>
  );
});

/**
 * The texts are at least as tall as the 40 point picture plus the space below, so a row without
 * subtitle keeps its height. The dividing line belongs to the texts and therefore starts beside
 * the picture, not under it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.l },
  event: {
    flex: 1,
    flexDirection: 'row',
    gap: spacing.l,
    paddingTop: spacing.l,
    paddingLeft: spacing.l,
  },
  picture: {
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: Palette.WHITE,
    backgroundColor: Palette.LIGHTGRAY1,
  },
  noPicture: { alignItems: 'center', justifyContent: 'center', backgroundColor: Palette.GRAY1 },
  texts: {
    flex: 1,
    minHeight: 40 + spacing.l,
    paddingBottom: spacing.l,
    borderBottomWidth: 1,
    borderBottomColor: Palette.RIPPLE_COLOR,
  },
  name: { fontFamily: FONT_FAMILY_CABIN_MEDIUM, fontSize: 16 },
  subtitle: { fontSize: 13, lineHeight: 18, color: Palette.BLACK_60 },
});
