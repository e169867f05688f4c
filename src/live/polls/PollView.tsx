/*
 * Shows one poll as a card with radio buttons and sends the chosen option. A tap on an option is
 * kept here as choice until the button is pressed; then onSubmitVote runs, and its result comes
 * back from the parent as selectedAnswerId. From that moment the sent answer replaces the local
 * choice, and the options are locked.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useBusy } from '../../app/hooks/useBusy';
import { translate } from '../../app/texts/TranslationService';
import { RadioButton } from '../../components/buttons/choiceButtons';
import { radioGroup } from '../../components/buttons/radioGroup';
import { Card } from '../../components/cards/Card';
import { LargeText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import { showAlert } from '../../platform/dialogs/dialog';
import type { Poll, PollOption } from './voteApi';

type PollViewProps = {
  poll: Poll;
  /** Ends when the vote has been taken, or has failed. */
  onSubmitVote: (option: PollOption) => Promise<void>;
  /** What this device has voted. */
  selectedAnswerId?: number | null;
  voteDisabled?: boolean;
};

/**
 * The button on the card works without a choice, so this tells the member what is missing.
 */
function askToChoose() {
  const buttons = [{ text: translate('votingEmptyWarningConfirmButton') }];
  showAlert(translate('votingEmpty'), translate('votingEmptyWarningMessage'), buttons);
}

/**
 * The order matters: a member who has voted reads of the success even after voting has closed.
 * Waiting comes next, and the progress of sending last.
 */
function labelOf({ selectedAnswerId, voteDisabled }: PollViewProps, isSending: boolean) {
  if (selectedAnswerId) return translate('votingSuccess');
  if (voteDisabled) return translate('votingWaiting');
  return translate(isSending ? 'votingProgress' : 'voting');
}

/** One question, answered once. */
export function PollView(props: PollViewProps) {
  const { poll, onSubmitVote, selectedAnswerId, voteDisabled = false } = props;
  const [choice, setChoice] = useState<number>();
  const { isBusy: isSending, whileBusy } = useBusy();
  // Closed means closed to somebody who has not voted; with an answer the card keeps its look.
  const isClosed = voteDisabled && !selectedAnswerId;
  const isAnswered = isSending || !!selectedAnswerId;
  // An answer of null or undefined falls back to the local choice. If sending fails, that choice
  // is still there for another attempt.
  const chosenId = selectedAnswerId ?? choice;

  const submit = () => {
    // The button stays enabled while sending and after the vote, so repeated presses have to be
    // stopped here.
    if (isAnswered) return;
    // Looks the choice up in the current options: one that the moderators have removed meanwhile
    // is not sent, and the member is asked to choose again.
    const option = poll.PollOptions.find(({ id }) => id === chosenId);
    if (!option) return askToChoose();
    void whileBusy(() => onSubmitVote(option));
  };
  return (
    <Card
      title={translate('votingTitle')}
      submit
      submitLabel={labelOf(props, isSending)}
      // A button that is disabled under the member's finger loses the focus.
      submitDisabled={isClosed}
      buttonIconName={selectedAnswerId ? 'check' : undefined}
      onPress={submit}
    >
      <LargeText text={poll.title} />
      <View {...radioGroup} aria-label={poll.title}>
        {sortBy(poll.PollOptions, 'order').map(
          ({ id, text }) =>
            !!text && (
              <RadioButton
                key={id}
                title={text}
                selected={id === chosenId}
                disabled={isClosed || isAnswered}
                onPress={() => setChoice(id)}
                style={styles.option}
              />
            ),
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({ option: { paddingVertical: spacing.s } });
