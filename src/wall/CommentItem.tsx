/*
 * Shows one comment with its author's avatar and name, its age and its text. It gets ids only and
 * reads the records from the store, so it follows changes there and renders nothing once the
 * comment is gone. A long press on the text and the options button open the same menu, whose last
 * entry depends on whose comment it is.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import type { AppState } from '../app/store';
import { getUserFullNameWithTitle } from '../app/texts/texts';
import { translate } from '../app/texts/TranslationService';
import { OptionsButton } from '../components/buttons/OptionsButton';
import { Touchable } from '../components/buttons/Touchable';
import { AvatarPravik } from '../components/people/AvatarPravik';
import { MediumText } from '../components/text/texts';
import { TimeAgo } from '../components/text/TimeAgo';
import { readableColumn, spacing } from '../components/theme/layout';
import { FONT_FAMILY_CABIN_BOLD } from '../components/theme/textStyles';
import { openMember } from '../links/openMember';
import { showActionSheet } from '../platform/dialogs/dialog';
import { copyText } from '../platform/services/clipboard';
import { removeComment, reportComment } from './wallActions';
import { getAuthor, getComment, getIsMine } from './wallSelectors';

type CommentItemProps = { id: number; postId: string };

/**
 * Positions in the `keys` of `useMenu`, where 0 is cancel. Whoever reorders the keys has to change
 * these as well.
 */
const COPY = 1;
const REMOVE_OR_REPORT = 2;

/** What can be done with a comment stands behind a long press. */
function useMenu({ id, postId }: CommentItemProps) {
  const comment = useSelector((state: AppState) => getComment(state, id));
  const isMine = useSelector((state: AppState) => getIsMine(state, comment));
  const dispatch = useAppDispatch();
  return () => {
    // Hooks have to run before `CommentItem` may return early, so this one also meets a missing
    // comment.
    if (!comment) return;
    const last = isMine ? 'socialWallDeleteComment' : 'socialWallReportComment';
    const keys = ['socialWallHidePostCancel', 'socialWallCopyComment', last];
    const options = keys.map((key) => translate(key));
    // For the member's own comment the options are cancel, copy and delete, and index 2 is marked
    // as destructive. A report at the same index gets no mark.
    const destructiveButtonIndex = isMine ? REMOVE_OR_REPORT : undefined;
    showActionSheet({ options, cancelButtonIndex: 0, destructiveButtonIndex }, (index) => {
      // Index 1 copies and then leaves at the next check, index 0 does nothing, and index 2 goes
      // on to delete or report. A comment without text copies nothing. The callback works with the
      // comment and the ownership known when the menu was opened, so the action fits the label
      // that was shown.
      if (index === COPY && comment.message) void copyText(comment.message);
      if (index !== REMOVE_OR_REPORT) return;
      if (isMine) dispatch(removeComment(comment, postId));
      else void dispatch(reportComment(comment));
    });
  };
}

export function CommentItem(props: CommentItemProps) {
  const comment = useSelector((state: AppState) => getComment(state, props.id));
  const author = useSelector((state: AppState) => getAuthor(state, comment));
  const openMenu = useMenu(props);
  if (!comment) return null;
  const name = getUserFullNameWithTitle(author);
  // The text area has no role and no tab stop, since the options button reaches the same menu
  // without a long press.
  return (
    <View style={styles.row}>
      <Touchable onPress={() => openMember(author.id)} aria-label={name} hover="disc">
        <AvatarPravik size={40} userData={author} />
      </Touchable>
      <Touchable role={undefined} tabIndex={-1} onLongPress={openMenu} style={styles.texts}>
        <View style={styles.line}>
          <MediumText text={name} numberOfLines={2} style={styles.name} />
          <TimeAgo date={comment.time} />
        </View>
        <MediumText text={comment.message} />
      </Touchable>
      <OptionsButton label="Comment options" onPress={openMenu} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    ...readableColumn,
    flexDirection: 'row',
    gap: spacing.m,
    paddingVertical: spacing.s,
    paddingHorizontal: spacing.l,
  },
  texts: { flex: 1, minWidth: 0 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.s },
  name: { flexShrink: 1, minWidth: 0, fontFamily: FONT_FAMILY_CABIN_BOLD },
});
