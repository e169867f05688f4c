/*
 * Looks up poll sets and counts votes in state.pollSets. A vote names only its option, so
 * answerPoll first finds the set, then the poll inside it, and counts once both are open.
 */
import { done, json, problem, type Handler } from '../answer.ts';
import { findPollSet } from '../society/polls.ts';

export const pollAnswers: Record<string, Handler> = {
  getPollSetsOfItem: ({ path }, state) => {
    const set = findPollSet(state, path.contentId!);
    return json(set ? [set] : []);
  },
  getPollSet: ({ path }, { pollSets }) => {
    const number = Number(path.externalObjectId);
    const set = Object.values(pollSets).find(({ ExternalObjectId }) => ExternalObjectId === number);
    return set ? json(set) : problem(404, 'There is no such poll set');
  },
  answerPoll: ({ body }, { pollSets }) => {
    // The test is for the key and not its count, so an option with 0 votes is found too.
    const set = Object.values(pollSets).find(({ votes }) => body.PollOptionId in votes);
    if (!set) return problem(404, 'There is no such option');
    const poll = set.Polls.find(({ PollOptions }) =>
      PollOptions.some(({ id }) => id === body.PollOptionId),
    );
    // An open set is not enough: the option's own poll must be active as well.
    if (set.state !== 'open' || !poll?.active) return problem(409, 'This poll is closed');
    set.votes[body.PollOptionId]! += 1;
    return done;
  },
};
