import { labelizeNewElementFromArray, rotate } from './arrays';

it('puts new elements first, marked, and keeps the known ones as they were', () => {
  const prevArray = [
    { id: 1, text: 'old', order: 5 },
    { id: 2, text: 'gone', order: 6 },
    { id: 3, text: 'still', order: 7 },
  ];
  const newArray = [
    { id: 3, text: 'changed', order: 0 },
    { id: 4, text: 'new', order: 1 },
    { id: 1, text: 'changed', order: 2 },
  ];
  const result = labelizeNewElementFromArray({
    prevArray,
    newArray,
    labelKey: 'isNew',
    labelValue: true,
  });
  expect(result).toEqual([
    { id: 4, text: 'new', order: 1, isNew: true, isNewUpdatedAt: expect.any(Date) },
    { id: 1, text: 'old', order: 2 },
    { id: 3, text: 'still', order: 7 },
  ]);
});

it('turns a list', () => {
  expect([rotate([1, 2, 3, 4]), rotate([1, 2, 3], 2), rotate([1, 2], 0)]).toEqual([
    [2, 3, 4, 1],
    [3, 1, 2],
    [1, 2],
  ]);
});
