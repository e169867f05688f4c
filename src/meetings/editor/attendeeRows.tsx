/*
 * Draws the form's rows for whom to meet and where. The first opens a list of people and puts the
 * chosen one into the form's values, or takes them out again. The second holds the place as text
 * and, once somebody is chosen, offers a video room. Neither keeps state of its own: both read the
 * values and hand back just the fields that change, so choosing an attendee in one row makes the
 * room appear in the other.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { CHAT_ENABLED } from '../../app/build/properties';
import { featureCalls } from '../../app/featureCalls';
import { getUserDisplayName } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser, getIsAuthenticated } from '../../auth/authState';
import { UNNAMED } from '../../chat/getMemberName';
import type { WithTalk } from '../../chat/talkState';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { MediumText, SmallText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { getOther, type FormValues } from './formValues';
import { IconRow, TextRow } from './IconRow';

type RowProps = {
  values: FormValues;
  /**
   * Takes a part of the values; fields that are left out stay as they are, while one given as
   * undefined is cleared.
   */
  change: (changes: Partial<FormValues>) => void;
};

/** Whom to meet. Signed out, or without chats, nobody could be told. */
export function AttendeeRow(props: RowProps & { attendeeList?: { id: number | string }[] }) {
  const { values, change, attendeeList } = props;
  const isAuthenticated = useSelector(getIsAuthenticated);
  const { id: ownId } = useSelector(getCurrentUser);
  // The lookup below is a hook and runs without an attendee too, so it needs a key in that case as
  // well.
  const guestId = values.attendee?.id ?? '';
  // Chats know more people than the meeting's own record.
  const known = useSelector(({ talk }: WithTalk) => talk.participants[guestId]);
  // Stands after the hooks, since React needs the same ones in the same order on each render, also
  // when the member signs in or out meanwhile.
  if (!isAuthenticated || !CHAT_ENABLED) return null;
  const { attendee } = values;
  // The list is opened without waiting for it; the choice comes back through onChosen. Its title
  // depends on whether the caller limits who can be invited.
  const openList = () =>
    void featureCalls.chooseAttendee({
      title: translate(attendeeList ? 'institutionRepresentativesTitle' : 'appointmentMembers'),
      attendeeList,
      // The own id goes along, so the form receives what getOther makes of the choice and not the
      // picked user as such.
      onChosen: (user) => change({ attendee: getOther([user], ownId) }),
    });
  // The attendee's own fields win over what the chats know, which fills in those that are missing.
  // If no name comes out of both, the text for unnamed people is shown, so the row is not blank.
  return (
    <IconRow icon="account-outline">
      <View style={styles.row}>
        <Touchable onPress={openList} style={styles.attendee}>
          <MediumText
            numberOfLines={2}
            text={
              attendee
                ? getUserDisplayName({ ...known, ...attendee }) || UNNAMED
                : translate('appointmentInviteAttendee')
            }
            style={!attendee && styles.hint}
          />
        </Touchable>
        {!!attendee && (
          <Icon
            name="close"
            color={Palette.BLACK_60}
            accessibilityLabel="Remove"
            onPress={() => change({ attendee: undefined })}
          />
        )}
      </View>
    </IconRow>
  );
}

/** Two people can also meet in a room of their own, by video. */
export function PlaceRow({ values, change }: RowProps) {
  const { attendee, isVirtual, location } = values;
  const { contrast } = useTheme().colors;
  // Turning the room on writes its name over the place, in the same change as the flag. Turning it
  // off resets the flag alone: the text stays in the field for the member to edit.
  const toggle = () =>
    change(
      isVirtual
        ? { isVirtual: false }
        : { isVirtual: true, location: translate('virtualAppointmentVirtualRoom') },
    );
  // The place can be written with or without an attendee, while the button and the room's
  // description need one. Typing changes the text only, not whether the room is on.
  return (
    <IconRow icon="map-marker-outline">
      <TextRow
        hint="addApointmentHintLocation"
        value={location}
        onChangeText={(text) => change({ location: text })}
      />
      {!!attendee && (
        <View style={styles.room}>
          {isVirtual && (
            <SmallText withOpacity text={translate('virtualAppointmentRoomDescription')} />
          )}
          <DefaultButton
            filled
            rounded
            tintColor={contrast}
            title={translate(
              isVirtual
                ? 'virtualAppointmentRemoveVirtualRoom'
                : 'virtualAppointmentAddVirtualRoom',
            )}
            onPress={toggle}
          />
        </View>
      )}
    </IconRow>
  );
}

/**
 * The attendee takes the free width and may shrink below its text, so a long name wraps or is cut
 * and leaves room for the remove icon.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 56 },
  attendee: { flex: 1, minWidth: 0, minHeight: 56, justifyContent: 'center' },
  hint: { color: Palette.BLACK_54 },
  room: { gap: spacing.m, paddingVertical: spacing.m },
});
