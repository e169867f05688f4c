/*
 * Draws one contact request, first as a question and later as its outcome. While the entry has no
 * status, the person's row stands above an accept and an ignore button; once it has one, a single
 * line tells what was answered. The buttons only dispatch and keep nothing locally, so the row
 * changes when a new entry comes in through the props. The tint colour hook is shared with the
 * screen around the list.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { getIsEventLevel } from '../../app/selectors';
import { getUserFullNameWithTitle } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { Touchable } from '../../components/buttons/Touchable';
import { AvatarPravik } from '../../components/people/AvatarPravik';
import { rowStyles } from '../../components/rows/rowStyles';
import { UserListItem, type BackendUser } from '../../components/people/UserListItem';
import { MediumText, SmallText } from '../../components/text/texts';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { FRIENDSHIP } from '../friendshipStates';
import { acceptFriendRequest, ignoreFriendRequest } from '../usersActions';
import type { ContactRequest } from './contactsState';

type RequestRowProps = { entry: ContactRequest; onPress: (user: BackendUser) => void };

/** Somebody who wants to be a contact, with the two answers, or with what was answered. */
export function RequestRow({ entry, onPress }: RequestRowProps) {
  // Any truthy status counts as answered and takes the buttons away.
  if (entry.status) return <Answered entry={entry} onPress={onPress} />;
  return (
    <View>
      <UserListItem
        item={entry}
        onPress={onPress}
        nameRightComponent={!entry.hasSeenFriendship && <NewTag />}
      />
      <Answers entry={entry} />
    </View>
  );
}

function Answers({ entry: { id, loading } }: { entry: ContactRequest }) {
  const dispatch = useAppDispatch();
  const tintColor = useTintColor();
  // Both buttons are disabled by the same loading flag, so while one answer is being sent the
  // opposite one can't follow. The flag belongs to the entry, so other requests can still be
  // answered.
  const common = {
    filled: true,
    disabled: loading,
    disableContainerDefaultStyle: true,
    containerStyle: styles.answer,
  };
  return (
    <View style={styles.answers}>
      <DefaultButton
        {...common}
        icon="check"
        tintColor={tintColor}
        title={translate('profileAcceptContactRequest')}
        onPress={() => void dispatch(acceptFriendRequest(id))}
      />
      <DefaultButton
        {...common}
        tintColor={Palette.GRAY0}
        title={translate('profileIgnoreContactRequest')}
        onPress={() => void dispatch(ignoreFriendRequest(id))}
      />
    </View>
  );
}

/** The event's colour, or the society's while no event is open. */
export function useTintColor(): string {
  const { primary, multiAppBar } = useTheme().colors;
  // The selector is called in the condition and so runs on every render, as a hook must. The
  // fallback covers whichever of the two colours was picked and is missing.
  return (useSelector(getIsEventLevel) ? primary : multiAppBar) ?? Palette.BLACK1;
}

function NewTag() {
  // The default applies when the theme has no contrast colour. The text colour is worked out from
  // the result, so it follows the background in both cases.
  const { contrast = Palette.BLACK1 } = useTheme().colors;
  const color = getBlackOrWhiteCalculated(contrast);
  return (
    <SmallText
      text={translate('contactsNewRequestText')}
      style={[styles.tag, { backgroundColor: contrast, color }]}
    />
  );
}

function Answered({ entry, onPress }: RequestRowProps) {
  // Every status other than ACCEPTED gets the text for an ignored request, so a further state
  // would need a case of its own here.
  const key =
    entry.status === FRIENDSHIP.ACCEPTED
      ? 'profileAcceptContactRequestAdditional'
      : 'profileIgnoreContactRequestAdditional';
  // Hands the name to translate separately, so the sentence around it comes from the translated
  // text.
  const name = [{ key: '__name__', value: getUserFullNameWithTitle(entry) }];
  // The status role lets screen readers announce the outcome that replaces the buttons. The line
  // can still be tapped and opens the profile, as the full row did.
  return (
    <View role="status">
      <Touchable onPress={() => onPress(entry)} style={rowStyles.whole}>
        <AvatarPravik userData={entry} size={40} />
        <MediumText text={translate(key, undefined, name)} style={styles.outcome} />
      </Touchable>
    </View>
  );
}

/**
 * The 40 in the left padding stands for the picture's width, the size that Answered also uses,
 * with spacing.l on either side: a spacing of 16 would give 72. The tag may not shrink, so a long
 * name can't squeeze it, and its hidden overflow keeps the background inside the rounded shape.
 */
const styles = StyleSheet.create({
  answers: {
    flexDirection: 'row',
    gap: spacing.s,
    // Below the name, not below the picture.
    paddingLeft: spacing.l + 40 + spacing.l,
    paddingRight: spacing.l,
    paddingBottom: spacing.m,
  },
  answer: { flex: 1 },
  tag: {
    flexShrink: 0,
    overflow: 'hidden',
    paddingHorizontal: spacing.s,
    paddingVertical: 2,
    borderRadius: radii.pill,
    fontSize: 11,
    fontWeight: '600',
  },
  outcome: { flex: 1, minWidth: 0 },
});
