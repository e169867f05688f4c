import type { Poll, PollSet } from './voteApi';

type Rank = 'most' | 'least' | undefined;

/** Whether an option leads or trails in the votes counted so far. Where none are, none does. */
export function rankOption({ PollOptions }: Poll, votes: PollSet['votes'], optionId: number): Rank {
  const countOf = (id: number) => votes?.[id] ?? 0;
  const counts = PollOptions.map(({ id }) => countOf(id));
  const highest = Math.max(...counts);
  if (highest === 0) return undefined;
  if (countOf(optionId) === highest) return 'most';
  return countOf(optionId) === Math.min(...counts) ? 'least' : undefined;
}
