/*
 * Draws the summary block of a booth: picture and name, places, website, a short description and
 * the action buttons. The exhibitor passed in feeds all of it, while the saved state, the note and
 * the signed-in user's id come from hooks inside Buttons. Pressing a button either dispatches to
 * the store or opens another feature, and the block keeps no state of its own apart from what its
 * hooks hold.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { featureCalls } from '../../app/featureCalls';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { getLoggedUserId } from '../../auth/authState';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { SaveAction } from '../../components/buttons/SaveAction';
import { Icon } from '../../components/icons/Icon';
import { Image } from '../../components/images/Image';
import { useMissingPicture } from '../../components/images/useMissingPicture';
import { Link } from '../../components/links/Link';
import { useIsSaved } from '../../components/rows/useIsSaved';
import { MediumText, XLargeText } from '../../components/text/texts';
import { getReadableColor } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { DetailItem } from '../../content/queries/detailItem';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import { toggleFavoriteItem } from '../../personal/favoriteActions';
import { NoteAction } from '../headers/NoteAction';
import { ItemPlaces } from '../headers/profileHeaders';
import { useItemNote } from '../../personal/noteEditor/useItemNote';
import { representativesOf } from '../representatives';

/** The exhibitor in short: where to find it, and the buttons to meet it, save it and write about it. */
export function ExhibitorBoothDetails({ exhibitor }: { exhibitor: DetailItem }) {
  // The default covers only an undefined list, and gives sortBy an array to work on. The sorted
  // places go into a copy of the exhibitor, so the item shared with the other components keeps its
  // own order.
  const { avatar, name, subNameDetail, places = [], params } = exhibitor;
  // The picture is left out when there is no address and also once isMissing is set, which the
  // image's onError feeds. The name then takes the whole row instead of standing beside an empty
  // square.
  const { isMissing, onError } = useMissingPicture(avatar);
  return (
    <View style={styles.block}>
      <View style={styles.row}>
        {!!avatar && !isMissing && (
          <Image
            source={{ uri: avatar }}
            resizeMode="contain"
            onError={onError}
            style={styles.avatar}
          />
        )}
        <XLargeText role="heading" aria-level={2} text={name} style={styles.fill} />
      </View>
      <View style={styles.places}>
        <ItemPlaces
          item={{ ...exhibitor, places: sortBy(places, 'orderingName') }}
          alignSelf="flex-start"
        />
      </View>
      {!!params?.websiteUrl && <Website url={params.websiteUrl} name={params.websiteName} />}
      {!!subNameDetail && (
        <MediumText text={subNameDetail} numberOfLines={5} style={textStyles.mediumGrayText} />
      )}
      <Buttons exhibitor={exhibitor} />
    </View>
  );
}

/**
 * The visible text falls back to the address for a null, undefined or empty name, because it uses
 * ||. The link's title uses ?? and only turns null into undefined, so it never repeats the
 * address.
 */
function Website({ url, name }: { url: string; name?: string | null }) {
  const { primary } = useTheme().colors;
  return (
    <Link url={url} title={name ?? undefined} hitSlop={AROUND} style={styles.website}>
      <Icon name="link" color={Palette.BLACK_87} />
      <MediumText
        text={name || url}
        style={[styles.address, { color: getReadableColor(primary) }]}
      />
    </Link>
  );
}

/**
 * Extends the touch area above and below the single line of text without moving the layout. Being
 * a module constant, it is the same object on each render.
 */
const AROUND = { top: 10, bottom: 10 };

/**
 * The meeting button appears only if somebody other than the signed-in user represents the
 * exhibitor; the save and note actions are shown regardless. With representatives 4 and 9 and user
 * 9 signed in, the editor opens with 4 alone, and with 9 as the sole representative the button is
 * gone.
 */
function Buttons({ exhibitor }: { exhibitor: DetailItem }) {
  const { contrast } = useTheme().colors;
  const dispatch = useAppDispatch();
  const isSaved = useIsSaved(exhibitor);
  const note = useItemNote(exhibitor);
  const ownId = useSelector(getLoggedUserId);
  // The member may be one of the exhibitor's people.
  const attendeeList = representativesOf(exhibitor).filter(({ id }) => id !== ownId);
  // The flag carries the wanted state, the opposite of the one on display: a saved item is sent
  // with false. Since isSaved is fixed at render, two quick presses before the next render ask for
  // the same state twice instead of undoing each other.
  const save = () => void dispatch(toggleFavoriteItem({ item: exhibitor, forceFlag: !isSaved }));
  return (
    <View style={styles.buttons}>
      {attendeeList.length > 0 && (
        <DefaultButton
          filled
          noBorder
          icon="plus"
          title={translate('institutionBoothRequestMeetingButtonTitle')}
          tintColor={contrast}
          disableContainerDefaultStyle
          onPress={() => void featureCalls.openAppointmentEditor({ attendeeList })}
        />
      )}
      <View style={styles.ownButtons}>
        <SaveAction isSaved={isSaved} onSave={save} />
        <NoteAction note={note} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.m, padding: spacing.l },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.l },
  fill: { flex: 1, minWidth: 0 },
  avatar: { width: 72, height: 72, borderRadius: 8 },
  places: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.l, rowGap: spacing.s },
  address: { flexShrink: 1, minWidth: 0 },
  website: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  buttons: { gap: spacing.m, marginTop: spacing.s },
  ownButtons: { flexDirection: 'row', gap: spacing.s },
});
