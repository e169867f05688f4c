/*
 * Shows the active poll of an object, or a card that says why there is none. usePollSet supplies
 * the polls, ActivePoll adds the answer this device has sent, and PollView draws both. A vote goes
 * through submitVote first; only when that was taken are the other devices told over the socket
 * and the achievements tracked.
 */
import { use } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { SocketContext } from '../../app/requests/SocketProvider';
import { store, type AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { Card } from '../../components/cards/Card';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { PollView } from './PollView';
import { rankOption } from './rankOption';
import { usePollSet } from './usePollSet';
import { submitVote } from './voteActions';
import type { Poll, PollOption, PollSet } from './voteApi';
import { getSelectedAnswerIdForPoll } from './votesState';

type VoteCardProps = { itemId: string; itemName: string; itemType: string };

const { VOTE, VOTE_MOST_VOTED_OPTION, VOTE_LEAST_VOTED_OPTION } = GAMIFICATION.types;
/**
 * Maps the result of rankOption to an achievement. An option between the two has no rank and earns
 * just VOTE.
 */
const OF_RANK = { most: VOTE_MOST_VOTED_OPTION, least: VOTE_LEAST_VOTED_OPTION };

/** The question that the moderators have opened for an object. */
export function VoteCard(props: VoteCardProps) {
  const { pollSet, isKnown, hasFailed } = usePollSet(props.itemId);
  // If several polls are active, the first in the list is shown.
  const poll = pollSet?.Polls?.find(({ active }) => active);
  // The key gives each poll a fresh PollView, so a choice made for one question does not carry
  // over to the next. This check comes before hasFailed: a known poll stays when a reload fails.
  if (poll) return <ActivePoll key={poll.id} {...props} pollSet={pollSet!} poll={poll} />;
  // Reached when an answer has come but none of its polls is active, or it holds no poll set at
  // all.
  if (isKnown)
    return <Card title={translate('votingTitle')} description={translate('votingNotActive')} />;
  // It comes when a later load succeeds.
  if (hasFailed) return null;
  return (
    <Card title={translate('votingTitle')}>
      <ActivityIndicator style={styles.loading} />
    </Card>
  );
}

function ActivePoll({
  pollSet,
  poll,
  ...object
}: VoteCardProps & { pollSet: PollSet; poll: Poll }) {
  const dispatch = useAppDispatch();
  const { socket } = use(SocketContext);
  const answerId = useSelector((state: AppState) => getSelectedAnswerIdForPoll(state, poll.id));

  const vote = async (option: PollOption) => {
    // Without the own vote, which may come back before this one is answered.
    const rank = rankOption(poll, pollSet.votes, option.id);
    // Taken before the vote changes the store, and handed to both achievement calls, so that they
    // start from the same state.
    const before = store.getState();
    // False covers a vote already sent or under way as well as a failure. Nothing is announced or
    // tracked then.
    if (!(await dispatch(submitVote({ poll, option, ...object })))) return;
    socket?.emit('pollAnswer', { objectId: object.itemId });
    void dispatch(trackAchievementUser(VOTE, poll.id, before));
    if (rank) void dispatch(trackAchievementUser(OF_RANK[rank], poll.id, before));
  };
  return (
    <PollView
      poll={poll}
      onSubmitVote={vote}
      selectedAnswerId={answerId}
      voteDisabled={pollSet.state !== 'open'}
    />
  );
}

const styles = StyleSheet.create({ loading: { minHeight: 40 } });
