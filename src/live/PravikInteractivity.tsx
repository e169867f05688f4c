import { StyleSheet, View } from 'react-native';

import { later } from '../components/later';
import { spacing } from '../components/theme/layout';
import type { InteractivityEntry } from '../content/queries/detailSections';
import { getInteractivityForItem } from '../content/queries/getInteractivityForItem';
import { CaptionsCard } from './captions/CaptionsCard';
import { VoteCard } from './polls/VoteCard';
import { QuestionCard } from './questions/QuestionCard';
import { EvaluationCard } from './rating/EvaluationCard';
import { TimeslotRating } from './rating/TimeslotRating';

export type PravikInteractivityProps = {
  itemId: string;
  /** For analytics, and for the forms that name the object. */
  itemName: string;
  /** Its content kind. */
  itemType: string;
  interactivity?: InteractivityEntry[];
  /** What the organisers call such an object, in lower case. */
  timeslotName?: string;
  /** It takes place in the app's own live room. */
  isVirtual?: boolean;
};

const TimeslotChatCard = later(
  async () => (await import('../chat/cards/TimeslotChatCard')).TimeslotChatCard,
);

/** All that members can do with a session: vote, ask, read along, rate it, talk. */
export function PravikInteractivity({
  itemId,
  itemName,
  itemType,
  interactivity = [],
  timeslotName = '',
  isVirtual = false,
}: PravikInteractivityProps) {
  const { hasVoting, hasQuestions, hasRating, hasEvaluation, hasChat } = getInteractivityForItem({
    interactivity,
    kind: itemType,
  });
  return (
    <View style={styles.cards}>
      {hasVoting && <VoteCard itemId={itemId} itemName={itemName} itemType={itemType} />}
      {hasQuestions && <QuestionCard itemId={itemId} isVirtual={isVirtual} />}
      <CaptionsCard {...{ itemId, itemName }} />
      {hasRating && <TimeslotRating itemId={itemId} />}
      {hasEvaluation && (
        <EvaluationCard {...{ itemId, itemName, itemType, timeslotName }} data={hasEvaluation} />
      )}
      {hasChat && <TimeslotChatCard itemId={itemId} />}
    </View>
  );
}

const styles = StyleSheet.create({ cards: { gap: spacing.l, padding: spacing.l } });
