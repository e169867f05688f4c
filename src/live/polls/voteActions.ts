import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { runRequest } from '../../app/requests/runRequest';
import { tellFailure } from '../../app/requests/tellFailure';
import type { AppThunk } from '../../app/store';
import { getDataOwner } from '../../auth/authState';
import { voteApi, type Poll, type PollOption } from './voteApi';
import { SUBMIT_VOTE, userHasVotedPoll } from './votesState';

type Vote = {
  poll: Poll;
  option: PollOption;
  itemId: string;
  itemName: string;
  itemType: string;
};

/** Polls whose answer is on its way: a second tap comes before the first has been heard. */
const underWay = new Set<number>();

/**
 * Sends at most one answer for each poll, ever. Answers whether this one was taken; a failure is
 * told.
 */
export const submitVote =
  ({ poll, option, itemId, itemName, itemType }: Vote): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    if (underWay.has(poll.id) || userHasVotedPoll(getState(), poll.id)) return false;
    underWay.add(poll.id);
    // Whose sign-in runs out has still voted.
    const voter = getDataOwner(getState());
    const hasLeft = () => !!voter && getDataOwner(getState()) !== voter;
    const send = async () => {
      await voteApi.answerPoll({ answerId: option.id });
      // The next member on this device has not voted yet.
      if (hasLeft()) throw new Error('The member has signed out.');
      return { pollId: poll.id, selectedAnswerId: option.id };
    };
    const sent = await dispatch(runRequest(SUBMIT_VOTE, send));
    underWay.delete(poll.id);
    if (!sent) {
      if (!hasLeft()) await tellFailure();
      return false;
    }
    const { text } = option;
    const answer = { votingQuestionId: poll.id, value: text, questionText: poll.title, text };
    const about = { objectName: itemName, objectType: itemType };
    void AnalyticsService.addSample('vote', itemId, answer, about);
    return true;
  };
