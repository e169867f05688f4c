/*
 * Draws one question as a row: a heart with the number of likes, the text, and a badge if it is
 * new. The question comes in as a prop, while the heart reads from the store whether the member
 * likes it and whether a change is on its way. A press dispatches `toggleQuestionLike`, and its
 * result comes back through the store, as the state of the heart and as a question with other
 * likes.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { getIsAuthenticated } from '../../auth/authState';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { MediumText, SmallText } from '../../components/text/texts';
import { getBlackOrWhiteCalculated, getReadableColor } from '../../components/theme/colors';
import { radii, spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import { toggleQuestionLike } from './questionActions';
import {
  getIsQuestionLikedSelector,
  getIsTogglingQuestionLikeSelector,
  type Question,
} from './questionsState';

/**
 * Width given to one digit of a count. Counts of 3, 12 and 140 make `likesWidthOf` answer 8 * 3 =
 * 24; an empty list gives 8, because the 0 in `Math.max` stands in for the missing counts.
 */
const DIGIT = 8;

/**
 * A like that was taken back stays in the list with `active` false, so the length would be too
 * much: true, false, true counts as 2.
 */
const likesOf = ({ QuestionLikes }: Question) =>
  QuestionLikes.reduce((count, { active }) => (active ? count + 1 : count), 0);

/** Room for the largest count of a list, so that all its texts start at one line. */
export const likesWidthOf = (questions: Question[]): number =>
  DIGIT * String(Math.max(0, ...questions.map(likesOf))).length;

type VisibleQuestionProps = { question: Question; itemId: string; likesWidth?: number };

function Heart({ question, itemId, likesWidth = DIGIT }: VisibleQuestionProps) {
  const { id } = question;
  // Comes from the member's own likes in the store, as `QuestionLikes` holds those of everybody.
  const isLiked = useSelector((state: AppState) => getIsQuestionLikedSelector(state, itemId, id));
  // While a change is on its way the heart is drawn as an outline, whether the like is being given
  // or taken back. Another press then does nothing, since `toggleQuestionLike` returns at once.
  const isBusy = useSelector((state: AppState) =>
    getIsTogglingQuestionLikeSelector(state, itemId, id),
  );
  const isSignedIn = useSelector(getIsAuthenticated);
  const dispatch = useAppDispatch();
  const { primary } = useTheme().colors;
  const count = likesOf(question);
  const press = () =>
    isSignedIn
      ? void dispatch(toggleQuestionLike(itemId, id))
      : dispatch(setSnackbarMessage('You need to be logged in to like questions'));
  return (
    <Touchable
      onPress={press}
      aria-label={`Like, ${count} so far`}
      aria-pressed={isLiked}
      aria-busy={isBusy}
      style={styles.heart}
    >
      <Icon
        name={isLiked && !isBusy ? 'favorite' : 'favorite-border'}
        size={20}
        color={getReadableColor(primary)}
      />
      <SmallText text={count} style={[styles.count, { minWidth: likesWidth }]} />
    </Touchable>
  );
}

function NewBadge() {
  const { primary } = useTheme().colors;
  return (
    <View style={[styles.badge, { backgroundColor: primary }]}>
      <SmallText
        text={translate('questionNew')}
        style={[styles.badgeText, { color: getBlackOrWhiteCalculated(primary) }]}
      />
    </View>
  );
}

/** A question that the moderator shows, with the heart of those who want an answer. */
export const VisibleQuestion = memo(function VisibleQuestion(props: VisibleQuestionProps) {
  // `memo` can skip this row when another question is liked: `withLikes` in the state keeps the
  // object of a question that has not changed. It is drawn again when `likesWidth` changes.
  const { question, isNew } = props.question;
  return (
    <View style={styles.row}>
      <Heart {...props} />
      <MediumText text={question} style={styles.text} />
      {isNew && <NewBadge />}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s, paddingVertical: spacing.xs },
  // Its icon stands at the edge of the texts above.
  heart: {
    marginLeft: -spacing.m,
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: TOUCH_TARGET,
    minHeight: TOUCH_TARGET,
  },
  count: { textAlign: 'center', fontVariant: ['tabular-nums'] },
  text: { flex: 1, minWidth: 0 },
  badge: { paddingHorizontal: 6, borderRadius: radii.pill },
  badgeText: { fontWeight: '600' },
});
