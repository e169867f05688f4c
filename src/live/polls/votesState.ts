/*
 * Keeps the option sent for each poll, filled by the success of SUBMIT_VOTE, and answers whether a
 * poll has been voted on.
 */
import { createReducer } from '@reduxjs/toolkit';

import { createRequestActions } from '../../app/requests/requestActions';

type Vote = { pollId: number; selectedAnswerId: number };

/** The option that this device has sent for each poll. */
export type VotesState = Record<number, number>;
export type WithVotes = { pravikVotes: VotesState };

export const SUBMIT_VOTE = createRequestActions<Vote>('SUBMIT_VOTE');

export const pravikVotesReducer = createReducer<VotesState>({}, (builder) => {
  builder.addCase(SUBMIT_VOTE.SUCCESS, (votes, { payload: { pollId, selectedAnswerId } }) => {
    // Writing to votes is fine here, since createReducer hands over an Immer draft.
    votes[pollId] = selectedAnswerId;
  });
});

export const getPravikVotesSelector = ({ pravikVotes }: WithVotes, pollId: number) =>
  pravikVotes[pollId];

/**
 * A poll without a vote gives null, never undefined, and userHasVotedPoll relies on that when it
 * compares with null.
 */
export const getSelectedAnswerIdForPoll = (state: WithVotes, pollId?: number) =>
  (pollId !== undefined && getPravikVotesSelector(state, pollId)) || null;

export const userHasVotedPoll = (state: WithVotes, pollId: number): boolean =>
  getSelectedAnswerIdForPoll(state, pollId) !== null;
