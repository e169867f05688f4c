/*
 * Checks the rank of each of three options for several counts, including ties and missing counts.
 */
import { rankOption } from './rankOption';

const poll = {
  id: 1,
  title: '',
  active: true,
  PollOptions: [10, 11, 12].map((id, order) => ({ id, order, text: 'x' })),
};

test.each([
  ['nobody has voted', [0, 0, 0], [undefined, undefined, undefined]],
  ['two lead', [3, 3, 1], ['most', 'most', 'least']],
  ['one between', [3, 2, 1], ['most', undefined, 'least']],
  ['all alike', [2, 2, 2], ['most', 'most', 'most']],
  ['an option without a count has none', [undefined, 0, 2], ['least', 'least', 'most']],
])('%s', (_, counts, ranks) => {
  // Index 0 stands for option 10, so [3, 2, 1] becomes { 10: 3, 11: 2, 12: 1 }. An undefined count
  // leaves its key out altogether, which is not the same input as 0.
  const votes = Object.fromEntries(
    counts.flatMap((count, index) => (count === undefined ? [] : [[10 + index, count]])),
  );
  expect([10, 11, 12].map((id) => rankOption(poll, votes, id))).toEqual(ranks);
});
